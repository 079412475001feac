#pragma once

#include "combat/Fwd.h"
#include "engine/physics/Fwd.h"
#include "variables/Fwd.h"

namespace Ashvane {

// Runs the mode of one bullet.
//
// A hit may end the bullet: it may be reflected, or a listener may destroy it. This handler is then back in its pool
// and may already serve another bullet. So after a hit, nothing here is used unless the bullet still runs.
class BulletModeHandler {
public:
    virtual ~BulletModeHandler() = default;

    virtual bool IsAlive() const = 0;          // called before each step
    virtual void Active() = 0;                 // called when the bullet's delay is over
    virtual void Update(float deltaTime) = 0;  // called after the movement
    virtual void Release() = 0;                // returns the handler to its pool
    // Called by the bullet's trigger. True: ends the detection of this step.
    bool OnDetectedTarget(Engine::Collider& met);

protected:
    void DetectByCast();     // along the bullet's movement in this step
    void DetectByOverlay();  // at the bullet's position
    float Value(const Variable& variable) const;

    // False skips the target. Modes that hurt each target once also remember the target here, whether it can be hurt or
    // not.
    virtual bool CanMakeDamage(int targetId) = 0;
    virtual float DamageOf(int targetId) const = 0;
    // Not called for bullets. True: ends the detection of this step.
    virtual bool OnMadeDamage(int targetId) { return false; }
    // Whether hits on bullets show the hit effect and call `OnHit`.
    virtual bool ShowsHitsOnBullets() const { return true; }

    Bullet* m_Bullet = nullptr;

private:
    bool Hit(Engine::Collider& target, IDamageTaker& taker, bool isBullet);
};

}  // namespace Ashvane
