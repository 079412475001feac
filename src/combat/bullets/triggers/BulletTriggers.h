/*
 * Declares the box and sphere hit shapes of bullets. Callers use them through BulletTrigger, whose
 * Cast and Overlap call the private queries below and handle what these find.
 */
#pragma once

#include "combat/bullets/triggers/BulletTrigger.h"

namespace Ashvane {

class BulletTrigger_Box : public BulletTrigger {
public:
    // Full side lengths; the queries halve them after applying the bullet's scale.
    Engine::Vector3 Size;

    float TakeDamageRadius() const override;
    Engine::Collider& AttachTrigger(Engine::SceneObject& bullet) const override;

private:
    int InternalCast(const Bullet& bullet, Engine::Vector3 direction, float distance,
                     std::span<Engine::Hit> results) const override;
    int InternalOverlap(const Bullet& bullet, std::span<Engine::Ref<Engine::Collider>> results) const override;
};

class BulletTrigger_Sphere : public BulletTrigger {
public:
    // The queries multiply this by the bullet's scale; TakeDamageRadius returns it as it is.
    float Radius = 0;

    float TakeDamageRadius() const override { return Radius; }
    Engine::Collider& AttachTrigger(Engine::SceneObject& bullet) const override;

private:
    int InternalCast(const Bullet& bullet, Engine::Vector3 direction, float distance,
                     std::span<Engine::Hit> results) const override;
    int InternalOverlap(const Bullet& bullet, std::span<Engine::Ref<Engine::Collider>> results) const override;
};

}  // namespace Ashvane
