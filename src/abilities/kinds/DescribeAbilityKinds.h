/*
 * Shares the description of the fields common to timed abilities with the files that describe the
 * single kinds.
 */
#pragma once

#include "abilities/DescribeAbilities.h"
#include "abilities/actions/AbilityAction.h"
#include "abilities/kinds/TimedAbility.h"
#include "abilities/passivities/AbilityPassivity.h"
#include "effects/VFXInstance.h"

/* `Passivity` is left out, so each kind that supports it lists it in its own description. */
DESCRIBE(Ashvane::TimedAbilityAsset, (Ashvane::AbilityAsset), VFX, VFXOffset, Duration);
