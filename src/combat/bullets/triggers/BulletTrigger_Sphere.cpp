/*
 * Implements a sphere as the hit shape of a bullet. The queries that find targets multiply the
 * radius by the bullet's scale, while the attached collider and the damage radius take it
 * unscaled. Results go into the caller's buffer, and the returned count tells BulletTrigger how
 * many to read.
 */
#include "combat/bullets/Bullet.h"
#include "combat/bullets/triggers/BulletTrigger.h"
#include "engine/data/Kinds.h"
#include "engine/physics/Physics.h"
#include "engine/physics/SphereCollider.h"

namespace Ashvane {

class BulletTrigger_Sphere : public BulletTrigger {
public:
    // Radius at a bullet scale of 1.
    float Radius = 0;

    float TakeDamageRadius() const override { return Radius; }
    Engine::Collider& AttachTrigger(Engine::SceneObject& bullet) const override;

private:
    int InternalCast(const Bullet& bullet, Engine::Vector3 direction, float distance,
                     std::span<Engine::Hit> results) const override;
    int InternalOverlap(const Bullet& bullet, std::span<Engine::Ref<Engine::Collider>> results) const override;
};

DESCRIBE(BulletTrigger_Sphere, (), Radius);

CONTENT_KIND(BulletTrigger, BulletTrigger_Sphere);

namespace Physics = Engine::Physics;

Engine::Collider& BulletTrigger_Sphere::AttachTrigger(Engine::SceneObject& bullet) const {
    auto& sphere = bullet.Add<Engine::SphereCollider>();
    sphere.IsTrigger = true;
    // The scale is left out here, in line with TakeDamageRadius.
    sphere.Radius = Radius;
    return sphere;
}

int BulletTrigger_Sphere::InternalCast(const Bullet& bullet, Engine::Vector3 direction, float distance,
                                       std::span<Engine::Hit> results) const {
    // A Radius of 0.5 at scale 3 sweeps a sphere of radius 1.5. No rotation is passed, since
    // turning a sphere changes nothing.
    return Physics::SphereCast(bullet.Position(), Radius * bullet.Scale(), direction, distance, bullet.TargetLayer(),
                               results);
}

int BulletTrigger_Sphere::InternalOverlap(const Bullet& bullet,
                                          std::span<Engine::Ref<Engine::Collider>> results) const {
    // Tests the same scaled sphere, but only at the bullet's current position.
    return Physics::OverlapSphere(bullet.Position(), Radius * bullet.Scale(), bullet.TargetLayer(), results);
}

}  // namespace Ashvane
