#pragma once

#include "combat/bullets/emission/BulletEmitter.h"
#include "variables/DescribeVariables.h"

DESCRIBE_ENUM(Ashvane::BulletEmitMode, Scattering, ManyPoint);
DESCRIBE(Ashvane::BulletEmitterConfig, (), FollowEmit, FollowTarget, EmitCount, EmitDelay, EmitInterval,
         EmitMultiplicity, EmitMode, EmitScatteringAngle, EmitScatteringTimeSpan, EmitScatteringCount,
         EmitManyPointTimeSpan, EmitManyPointCount, EmitManyPoints);
