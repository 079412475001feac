/*
 * Lists the fields shared by the damage detectors, whose own descriptions name DamageDetector as
 * their base.
 */
#pragma once

#include "combat/area/DamageDetector.h"
#include "effects/VFXInstance.h"
#include "engine/assets/AssetReferences.h"
#include "variables/DescribeVariables.h"

DESCRIBE(Ashvane::DamageDetector, (), Duration, VFX, VFXOffset, IsVFXFollow, VFXFollowTime, IsVFXEndWithMe, Damage,
         DamagePower, DamageRangeScale);
