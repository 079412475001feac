/*
 * Describes the fields of a bullet together with those of the modes, movements, triggers and
 * features it can be built from. It includes the headers of these concrete classes, so code that
 * registers them needs only this one for both the types and their descriptions.
 */
#pragma once

#include "cameras/DescribeCameraSystem.h"
#include "combat/bullets/BulletDescriptor.h"
#include "combat/bullets/features/BulletFeature_Gather.h"
#include "combat/bullets/modes/BulletMode_ByCount.h"
#include "combat/bullets/modes/BulletMode_ByTime.h"
#include "combat/bullets/modes/BulletMode_Chain.h"
#include "combat/bullets/modes/BulletMode_Interval.h"
#include "combat/bullets/movements/BulletMovement_FromSomewhere.h"
#include "combat/bullets/movements/BulletMovement_GoStraight.h"
#include "combat/bullets/movements/BulletMovement_Stay.h"
#include "combat/bullets/triggers/BulletTriggers.h"
#include "combat/damage/DescribeDamageEnumerations.h"
#include "core/time/DescribeTransformFollower.h"
#include "data/rows/DescribeEnumerations.h"
#include "variables/DescribeVariables.h"

DESCRIBE(Ashvane::BulletDescriptor::VFXDescriptor, (), DelayTime, VFX, DestroyTogether, FollowMode);
DESCRIBE(Ashvane::BulletDescriptor::AudioDescriptor, (), DelayTime, Audio, Loop, Volume);
/* Mode, Movement, Trigger and Features are owned through base class pointers, so their own fields
   are described separately below, by concrete class. */
DESCRIBE(Ashvane::BulletDescriptor, (), Mode, Movement, Trigger, WillDestroyWhenHitWall, CanDestroyOtherBullet,
         CanBeDestroyByHit, CanBeReflectByHit, ActiveDelay, MaterialAsTaker, MaterialAsMaker, Features, UseCameraShake,
         CameraShakeDelay, CameraOffsetType, CameraShake, VFXs, DestroyVFX, HitVFX, Audios, DestroyAudio);

/* The empty parentheses name no described base. Damage and DamagePower are therefore repeated for
   each mode instead of being inherited from a description of BulletMode. */
DESCRIBE(Ashvane::BulletMode_ByCount, (), LifeTime, HitCount, Damage, DamagePower);
DESCRIBE(Ashvane::BulletMode_ByTime, (), Duration, Damage, DamagePower);
DESCRIBE(Ashvane::BulletMode_Chain, (), LifeTime, JumpCount, JumpRadius, Damage, DamagePower);
DESCRIBE(Ashvane::BulletMode_Interval, (), Duration, TriggerInterval, Damage, DamagePower, DamageAdditionToSameTarget);
DESCRIBE(Ashvane::BulletMovement_FromSomewhere, (), PositionOffset, Speed);
DESCRIBE(Ashvane::BulletMovement_GoStraight, (), Speed);
/* Has no fields to author, but is described like the other movements. */
DESCRIBE(Ashvane::BulletMovement_Stay, ());
DESCRIBE(Ashvane::BulletTrigger_Box, (), Size);
DESCRIBE(Ashvane::BulletTrigger_Sphere, (), Radius);
DESCRIBE(Ashvane::BulletFeature_Gather, (), EnableAtCreate, SpeedByDistance, Radius);
