#pragma once

#include "combat/Fwd.h"
#include "engine/physics/Fwd.h"
#include "variables/Fwd.h"

namespace Ashvane {

// The mode of one flying bullet.
//
// A hit may end the bullet: it is reflected, or the damage sets off what ends it. Then this handler is back in its pool
// and may serve another bullet already. So nothing here is touched after a hit unless the bullet still runs.
class BulletModeHandler {
public:
    virtual ~BulletModeHandler() = default;

    virtual bool IsAlive() const = 0;              // asked before each step
    virtual void Active() = 0;                     // the bullet's delay is over
    virtual void Update(float deltaTime) = 0;      // after the movement
    virtual void Release() = 0;                    // back to the pool
    bool OnDetectedTarget(Engine::Collider& met);  // by the hit shape. True: look no further

protected:
    void DetectByCast();     // along the way of this step
    void DetectByOverlay();  // where the bullet stands
    float Value(const Variable& variable) const;

    // Modes that hurt everybody once see a target only once, whether it can be hurt or not.
    virtual bool CanMakeDamage(int targetId) = 0;
    virtual float DamageOf(int targetId) const = 0;
    virtual bool OnMadeDamage(int targetId) { return false; }  // to others than bullets. True: look no further
    virtual bool ShowsHitsOnBullets() const { return true; }   // with the hit effect and a word to the order's listener

    Bullet* m_Bullet = nullptr;

private:
    bool Hit(Engine::Collider& target, IDamageTaker& taker, bool isBullet);
};

}  // namespace Ashvane
