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

    // nullptr when the order is incomplete, or when the bullet has already ended with a hit.
    Bullet* EmitBullet(IDamageMaker& maker, Engine::Vector3 position, Engine::Quaternion rotation,
                       const BulletOrder& order, Engine::Transform* followTarget = nullptr);
    // Starts a volley, which continues in later frames. The caller keeps `locator` and the emitter's lists alive as
    // long as the maker.
    void EmitManyBullets(IDamageMaker& maker, const BulletLocator& locator, const BulletOrder& order,
                         const BulletEmitter& emitter);
    void Clear();                  // ends all bullets, which don't outlast their room
    void Destroy(Bullet& bullet);  // returns the bullet to its pool; only bullets call this

    NiceDelegate<IDamageMaker&, Bullet&> OnCreateBullet;  // raised for each new bullet; listeners may add features

private:
    std::unique_ptr<BulletPool> m_Pool;
};

}  // namespace Ashvane
