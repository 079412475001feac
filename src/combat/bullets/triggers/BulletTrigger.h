#pragma once

#include <span>

#include "combat/Fwd.h"
#include "engine/base/Ref.h"
#include "engine/physics/Hit.h"
#include "engine/scene/Fwd.h"

namespace Ashvane {

// The hit shape of a bullet. It finds whom the bullet meets, and lets others find the bullet.
class BulletTrigger {
public:
    static constexpr int MaxHitCount = 32;  // more aren't seen in one step

    virtual ~BulletTrigger() = default;

    virtual float TakeDamageRadius() const = 0;  // of the bullet as a target, at any scale
    virtual Engine::Collider& AttachTrigger(Engine::SceneObject& bullet) const = 0;

    // Tells the bullet's mode of everybody there until it has enough. Nobody when its maker is gone.
    void Cast(Bullet& bullet, Engine::Vector3 direction, float distance) const;
    void Overlap(Bullet& bullet) const;

protected:
    virtual int InternalCast(const Bullet& bullet, Engine::Vector3 direction, float distance,
                             std::span<Engine::Hit> results) const = 0;
    virtual int InternalOverlap(const Bullet& bullet, std::span<Engine::Ref<Engine::Collider>> results) const = 0;
};

}  // namespace Ashvane
