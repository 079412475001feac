#pragma once

#include "combat/area/DamageDetector.h"
#include "core/helpers/DescribeCurves.h"
#include "variables/DescribeVariables.h"

DESCRIBE(Ashvane::DamageDetector, (), Duration, VFX, VFXOffset, IsVFXFollow, VFXFollowTime, IsVFXEndWithMe, Damage,
         DamagePower, DamageRangeScale);
DESCRIBE(Ashvane::DamageDetector_Circle, (Ashvane::DamageDetector), PositionOffset, Radius);
DESCRIBE(Ashvane::DamageDetector_Sector, (Ashvane::DamageDetector), PositionOffset, AngleRange, MinDistance,
         MaxDistance);
DESCRIBE(Ashvane::DamageDetector_SectorFixAngle, (Ashvane::DamageDetector), PositionOffset, Angle, MinDistance,
         MaxDistance);
DESCRIBE(Ashvane::DamageDetector_Square, (Ashvane::DamageDetector), PositionOffset, Size);
