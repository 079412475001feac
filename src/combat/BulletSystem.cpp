/*
 * Takes bullets from a pool and puts them back. EmitBullet initializes a pooled bullet and then
 * announces it, Clear makes the flying ones vanish, and Destroy is their way back. A volley runs
 * as a routine on MonoManager.
 */
#include "combat/BulletSystem.h"

#include "combat/bullets/BulletPool.h"
#include "combat/bullets/emission/BulletVolley.h"
#include "core/time/MonoManager.h"
#include "engine/scene/StartRoutine.h"

namespace Ashvane {

BulletSystem::BulletSystem() : m_Pool(std::make_unique<BulletPool>()) {}
BulletSystem::~BulletSystem() = default;

void BulletSystem::Clear() {
    for (Bullet* const bullet : m_Pool->Flying()) bullet->Vanish();
}

void BulletSystem::Destroy(Bullet& bullet) { m_Pool->Release(&bullet); }

Bullet* BulletSystem::EmitBullet(IDamageMaker& maker, Engine::Vector3 position, Engine::Quaternion rotation,
                                 const BulletOrder& order, Engine::Transform* followTarget) {
    if (!order.IsValid()) return nullptr;
    const Engine::Lease<Bullet> bullet = &m_Pool->Get();
    bullet->Initialize(maker, position, rotation, order, followTarget);
    // The bullet may hit something while it is initialized; the lease is then empty, so nothing is
    // announced and the caller gets nullptr.
    if (bullet) OnCreateBullet.Invoke(maker, *bullet);
    return bullet.Get();
}

void BulletSystem::EmitManyBullets(IDamageMaker& maker, const BulletLocator& locator, const BulletOrder& order,
                                   const BulletEmitter& emitter) {
    Engine::StartRoutine(MonoManager::Instance(), BulletVolley::Run(BulletVolley(maker, locator, order, emitter)));
}

}  // namespace Ashvane
