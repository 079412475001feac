#pragma once

#include <memory>

#include "combat/bullets/BulletOrder.h"
#include "combat/bullets/emission/BulletEmitter.h"
#include "combat/damage/IDamageMaker.h"
#include "core/events/NiceDelegate.h"
#include "core/systems/SystemBase.h"

namespace Ashvane {

// Emits bullets and pools them.
class BulletSystem : public SystemBase {
public:
    BulletSystem();
    ~BulletSystem() override;

    // None when the order isn't complete, or when the bullet has hit something and ended at once.
    Bullet* EmitBullet(IDamageMaker& maker, Engine::Vector3 position, Engine::Quaternion rotation,
                       const BulletOrder& order, Engine::Transform* followTarget = nullptr);
    // A volley, which goes on in later frames. The locator and the emitter's lists live as long as the maker.
    void EmitManyBullets(IDamageMaker& maker, const BulletLocator& locator, const BulletOrder& order,
                         const BulletEmitter& emitter);
    void Destroy(Bullet& bullet);  // for the bullet itself

    NiceDelegate<IDamageMaker&, Bullet&> OnCreateBullet;  // it is on its way, and may get features

private:
    std::unique_ptr<BulletPool> m_Pool;
};

}  // namespace Ashvane
