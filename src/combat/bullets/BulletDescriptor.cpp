/*
 * Describes the fields of an authored bullet and of its effect and sound entries, and registers
 * the bullet as a kind of asset. The lists use the member names, so renaming a member means
 * changing them too.
 */
#include "combat/bullets/BulletDescriptor.h"

#include "cameras/DescribeCameraSystem.h"
#include "combat/damage/DescribeDamageEnumerations.h"
#include "core/time/DescribeTransformFollower.h"
#include "data/rows/DescribeEnumerations.h"
#include "effects/VFXInstance.h"
#include "engine/assets/AssetReferences.h"
#include "engine/audio/AudioClip.h"
#include "engine/data/Kinds.h"

DESCRIBE(Ashvane::BulletDescriptor::VFXDescriptor, (), DelayTime, VFX, DestroyTogether, FollowMode);
DESCRIBE(Ashvane::BulletDescriptor::AudioDescriptor, (), DelayTime, Audio, Loop, Volume);
// Mode, Movement and Trigger are the parts that IsComplete demands; an order whose descriptor
// lacks one isn't valid.
DESCRIBE(Ashvane::BulletDescriptor, (), Mode, Movement, Trigger, WillDestroyWhenHitWall, CanDestroyOtherBullet,
         CanBeDestroyByHit, CanBeReflectByHit, ActiveDelay, MaterialAsTaker, MaterialAsMaker, Features, UseCameraShake,
         CameraShakeDelay, CameraOffsetType, CameraShake, VFXs, DestroyVFX, HitVFX, Audios, DestroyAudio);

namespace Ashvane {

CONTENT_KIND(Engine::Asset, BulletDescriptor);

}  // namespace Ashvane
