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
#include "engine/assets/Asset.h"
#include "engine/assets/AssetAddress.h"
#include "engine/base/Curve.h"

namespace Ashvane {

// An authored bullet, shared by all that fly.
class BulletDescriptor : public Engine::Asset {
public:
    struct VFXDescriptor {
        float DelayTime = 0;  // seconds after the emission
        Engine::AssetAddress VFX;
        bool DestroyTogether = false;  // else it plays out where the bullet has ended
        TransformFollower::Mode FollowMode = TransformFollower::Mode::All;
    };
    struct AudioDescriptor {
        float DelayTime = 0;  // seconds after the emission
        Engine::AssetAddress Audio;
        bool Loop = false;  // until the bullet ends
        float Volume = 0;
    };

    std::unique_ptr<BulletMode> Mode;          // whom it hurts, and when it ends
    std::unique_ptr<BulletMovement> Movement;  // where it goes
    std::unique_ptr<BulletTrigger> Trigger;    // its hit shape
    bool WillDestroyWhenHitWall = true;
    bool CanDestroyOtherBullet = false;
    bool CanBeDestroyByHit = true;  // by the hero
    bool CanBeReflectByHit = true;  // by hits of his that reflect
    float ActiveDelay = 0;          // seconds in which it stands still and hurts nobody
    Tables::BodyMaterial MaterialAsTaker = Tables::BodyMaterial::None;
    DamageMaterial MaterialAsMaker = DamageMaterial::None;
    std::vector<std::unique_ptr<BulletFeature>> Features;
    bool UseCameraShake = false;  // once
    float CameraShakeDelay = 0;   // seconds after the activation
    Ashvane::CameraOffsetType CameraOffsetType = Ashvane::CameraOffsetType::NorthToSouth;
    Engine::Curve CameraShake;
    std::vector<VFXDescriptor> VFXs;
    Engine::AssetAddress DestroyVFX, HitVFX;  // where it ends, where it hurts somebody
    std::vector<AudioDescriptor> Audios;
    Engine::AssetAddress DestroyAudio;

    bool IsComplete() const { return Mode != nullptr && Movement != nullptr && Trigger != nullptr; }
};

}  // namespace Ashvane
