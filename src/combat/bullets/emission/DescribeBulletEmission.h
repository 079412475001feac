#pragma once

#include "combat/bullets/emission/BulletEmitter.h"
#include "combat/bullets/emission/BulletLocator.h"
#include "variables/DescribeVariables.h"

DESCRIBE_ENUM(Ashvane::BulletEmitMode, Scattering, ManyPoint);
DESCRIBE(Ashvane::BulletEmitterConfig, (), FollowEmit, FollowTarget, EmitCount, EmitDelay, EmitInterval,
         EmitMultiplicity, EmitMode, EmitScatteringAngle, EmitScatteringTimeSpan, EmitScatteringCount,
         EmitManyPointTimeSpan, EmitManyPointCount, EmitManyPoints);
DESCRIBE(Ashvane::BulletLocator_AtPoint, (), Offset, RandomRotation);
DESCRIBE(Ashvane::BulletLocator_AtPointButRandomRotation, (), Offset);
DESCRIBE(Ashvane::BulletLocator_RandomInCircle, (), CenterOffset, Radius);
DESCRIBE(Ashvane::BulletLocator_RandomInCircleTargetFirst, (), Offset, Radius);
