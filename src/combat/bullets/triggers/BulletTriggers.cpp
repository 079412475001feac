/*
 * Implements the box and sphere hit shapes of bullets. For each shape, one method adds a trigger
 * collider to the bullet's object, and two queries look for targets in the bullet's target layer.
 * The queries apply the bullet's scale themselves, whereas the colliders get the authored
 * dimensions.
 */
#include "combat/bullets/triggers/BulletTriggers.h"

#include <algorithm>

#include "combat/bullets/Bullet.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/SphereCollider.h"

namespace Ashvane {

namespace Physics = Engine::Physics;

// Only the level sides count, so a tall, thin box of (1, 6, 2) gives 1.
float BulletTrigger_Box::TakeDamageRadius() const { return std::min(Size.x, Size.z); }

Engine::Collider& BulletTrigger_Box::AttachTrigger(Engine::SceneObject& bullet) const {
    auto& box = bullet.Add<Engine::BoxCollider>();
    box.IsTrigger = true;
    box.Size = Size;
    return box;
}

int BulletTrigger_Box::InternalCast(const Bullet& bullet, Engine::Vector3 direction, float distance,
                                    std::span<Engine::Hit> results) const {
    // Half extents: at scale 2, the factor is 1, and a Size of (1, 1, 3) is passed unchanged.
    return Physics::BoxCast(bullet.Position(), Size * (bullet.Scale() * 0.5f), bullet.GetTransform().Rotation(),
                            direction, distance, bullet.TargetLayer(), results);
}

int BulletTrigger_Box::InternalOverlap(const Bullet& bullet, std::span<Engine::Ref<Engine::Collider>> results) const {
    // Keep these extents equal to those of the cast above.
    return Physics::OverlapBox(bullet.Position(), Size * (bullet.Scale() * 0.5f), bullet.GetTransform().Rotation(),
                               bullet.TargetLayer(), results);
}

Engine::Collider& BulletTrigger_Sphere::AttachTrigger(Engine::SceneObject& bullet) const {
    auto& sphere = bullet.Add<Engine::SphereCollider>();
    sphere.IsTrigger = true;
    // Unscaled, like the radius that TakeDamageRadius returns.
    sphere.Radius = Radius;
    return sphere;
}

int BulletTrigger_Sphere::InternalCast(const Bullet& bullet, Engine::Vector3 direction, float distance,
                                       std::span<Engine::Hit> results) const {
    // Radius 0.4 at scale 2 gives 0.8; unlike the box, there is no halving.
    return Physics::SphereCast(bullet.Position(), Radius * bullet.Scale(), direction, distance, bullet.TargetLayer(),
                               results);
}

int BulletTrigger_Sphere::InternalOverlap(const Bullet& bullet,
                                          std::span<Engine::Ref<Engine::Collider>> results) const {
    // The same sphere as in the cast, without direction or distance.
    return Physics::OverlapSphere(bullet.Position(), Radius * bullet.Scale(), bullet.TargetLayer(), results);
}

}  // namespace Ashvane
