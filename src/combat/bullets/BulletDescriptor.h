#pragma once

#include <memory>
#include <vector>

#include "cameras/CameraOffsetType.h"
#include "combat/bullets/features/BulletFeature.h"
#include "combat/bullets/modes/BulletMode.h"
#include "combat/bullets/movements/BulletMovement.h"
#include "combat/bullets/triggers/BulletTrigger.h"
#include "combat/damage/DamageEnumerations.h"
#include "core/time/TransformFollower.h"
#include "data/rows/Enumerations.h"
#include "effects/Fwd.h"
#include "engine/assets/Asset.h"
#include "engine/assets/AssetAddress.h"
#include "engine/audio/Fwd.h"
#include "engine/base/Curve.h"

namespace Ashvane {

// An authored bullet. All emitted bullets of this kind share it.
class BulletDescriptor : public Engine::Asset {
public:
    struct VFXDescriptor {
        float DelayTime = 0;  // seconds after the emission
        Engine::AddressOf<VFXInstance> VFX;
        bool DestroyTogether = false;  // false: the effect continues where the bullet ended
        TransformFollower::Mode FollowMode = TransformFollower::Mode::All;
    };
    struct AudioDescriptor {
        float DelayTime = 0;  // seconds after the emission
        Engine::AddressOf<Engine::AudioClip> Audio;
        bool Loop = false;  // repeats until the bullet ends
        float Volume = 0;
    };

    std::unique_ptr<BulletMode> Mode;          // what the bullet hurts, how often, and when it ends
    std::unique_ptr<BulletMovement> Movement;  // how the bullet moves
    std::unique_ptr<BulletTrigger> Trigger;    // shape for hits
    bool WillDestroyWhenHitWall = true;
    bool CanDestroyOtherBullet = false;
    bool CanBeDestroyByHit = true;  // by hits of the hero
    bool CanBeReflectByHit = true;  // by hits of the hero that reflect
    float ActiveDelay = 0;          // seconds in which the bullet doesn't move or hit anything
    Tables::BodyMaterial MaterialAsTaker = Tables::BodyMaterial::None;
    DamageMaterial MaterialAsMaker = DamageMaterial::None;
    std::vector<std::unique_ptr<BulletFeature>> Features;
    bool UseCameraShake = false;  // pushes the camera once
    float CameraShakeDelay = 0;   // seconds after the activation
    Ashvane::CameraOffsetType CameraOffsetType = Ashvane::CameraOffsetType::NorthToSouth;
    Engine::Curve CameraShake;
    std::vector<VFXDescriptor> VFXs;
    Engine::AddressOf<VFXInstance> DestroyVFX, HitVFX;  // shown where the bullet ends, and where it hits a target
    std::vector<AudioDescriptor> Audios;
    Engine::AddressOf<Engine::AudioClip> DestroyAudio;

    bool IsComplete() const { return Mode != nullptr && Movement != nullptr && Trigger != nullptr; }
};

}  // namespace Ashvane
