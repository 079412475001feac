#pragma once

#include <span>

#include "combat/Fwd.h"
#include "engine/base/Ref.h"
#include "engine/physics/Hit.h"
#include "engine/scene/Fwd.h"

namespace Ashvane {

// The hit shape of a bullet: finds targets, and provides the collider by which the bullet itself is found.
class BulletTrigger {
public:
    static constexpr int MaxHitCount = 32;  // limit for one step; further colliders are ignored

    virtual ~BulletTrigger() = default;

    // Radius of the bullet as a target; the bullet's scale doesn't change it.
    virtual float TakeDamageRadius() const = 0;
    virtual Engine::Collider& AttachTrigger(Engine::SceneObject& bullet) const = 0;

    // These pass each found collider to the bullet's mode until that has enough. They do nothing once the bullet's
    // maker is destroyed.
    void Cast(Bullet& bullet, Engine::Vector3 direction, float distance) const;
    void Overlap(Bullet& bullet) const;

protected:
    virtual int InternalCast(const Bullet& bullet, Engine::Vector3 direction, float distance,
                             std::span<Engine::Hit> results) const = 0;
    virtual int InternalOverlap(const Bullet& bullet, std::span<Engine::Ref<Engine::Collider>> results) const = 0;
};

}  // namespace Ashvane
