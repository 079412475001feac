#pragma once

#include "combat/bullets/Bullet.h"
#include "combat/bullets/modes/BulletModeHandler.h"
#include "combat/damage/TargetChecker.h"
#include "core/pools/ObjectPool.h"

namespace Ashvane {

// A handler for the authored mode TAsset.
template <class TAsset> class AuthoredBulletMode : public BulletModeHandler {
public:
    BulletModeHandler& Serve(Bullet& bullet, const TAsset& asset) {
        m_Bullet = &bullet;
        m_Asset = &asset;
        return *this;
    }

protected:
    const TAsset* m_Asset = nullptr;
};

// Base of modes that detect targets along the bullet's path, and hurt each of them once.
template <class TAsset> class SweepingBulletMode : public AuthoredBulletMode<TAsset> {
public:
    void Active() override {
        m_Timer = 0;
        m_Checker.Clear();
    }
    void Update(float deltaTime) override {
        m_Timer += deltaTime;
        this->DetectByCast();
    }

protected:
    bool CanMakeDamage(int targetId) override { return m_Checker.Add(targetId); }
    float DamageOf(int) const override {
        return this->Value(this->m_Asset->Damage) * this->Value(this->m_Asset->DamagePower);
    }

    float m_Timer = 0;  // seconds since the activation, or since the last jump of a chain
    TargetChecker m_Checker;
};

}  // namespace Ashvane
