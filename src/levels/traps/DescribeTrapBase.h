/*
 * Describes the fields that all traps share, so that a trap's own description can name TrapBase as
 * its base.
 */
#pragma once

#include "engine/assets/AssetReferences.h"
#include "engine/data/Describe.h"
#include "engine/scene/References.h"
#include "levels/traps/TrapBase.h"

DESCRIBE(Ashvane::TrapBase, (), TrapData, TriggerDetector, TriggerDamageDetector);
