/*
 * Implements a box as the hit shape of a bullet. Both queries place it at the bullet's position,
 * with its rotation, scale and target layer, and return the number of results to the loops in
 * BulletTrigger. The attached collider and the damage radius use the authored size alone.
 */
#include "combat/bullets/Bullet.h"
#include "combat/bullets/triggers/BulletTrigger.h"
#include "engine/data/Kinds.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"

namespace Ashvane {

class BulletTrigger_Box : public BulletTrigger {
public:
    // Full side lengths, before the bullet's scale.
    Engine::Vector3 Size;

    float TakeDamageRadius() const override;
    Engine::Collider& AttachTrigger(Engine::SceneObject& bullet) const override;

private:
    int InternalCast(const Bullet& bullet, Engine::Vector3 direction, float distance,
                     std::span<Engine::Hit> results) const override;
    int InternalOverlap(const Bullet& bullet, std::span<Engine::Ref<Engine::Collider>> results) const override;
};

DESCRIBE(BulletTrigger_Box, (), Size);

CONTENT_KIND(BulletTrigger, BulletTrigger_Box);

namespace Physics = Engine::Physics;

// The height doesn't count: a Size of (2, 5, 1) gives 1.
float BulletTrigger_Box::TakeDamageRadius() const { return std::min(Size.x, Size.z); }

Engine::Collider& BulletTrigger_Box::AttachTrigger(Engine::SceneObject& bullet) const {
    auto& box = bullet.Add<Engine::BoxCollider>();
    box.IsTrigger = true;
    box.Size = Size;
    return box;
}

int BulletTrigger_Box::InternalCast(const Bullet& bullet, Engine::Vector3 direction, float distance,
                                    std::span<Engine::Hit> results) const {
    // The factor 0.5 turns full sides into half extents. A Size of (2, 1, 4) at scale 1.5 becomes
    // (1.5, 0.75, 3).
    return Physics::BoxCast(bullet.Position(), Size * (bullet.Scale() * 0.5f), bullet.GetTransform().Rotation(),
                            direction, distance, bullet.TargetLayer(), results);
}

int BulletTrigger_Box::InternalOverlap(const Bullet& bullet, std::span<Engine::Ref<Engine::Collider>> results) const {
    // Must use the same extents as the cast, or the two would disagree about the bullet's size.
    return Physics::OverlapBox(bullet.Position(), Size * (bullet.Scale() * 0.5f), bullet.GetTransform().Rotation(),
                               bullet.TargetLayer(), results);
}

}  // namespace Ashvane
