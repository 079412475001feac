#pragma once

#include "combat/bullets/Bullet.h"
#include "combat/bullets/movements/BulletMovementHandler.h"
#include "core/pools/ObjectPool.h"

namespace Ashvane {

// A handler for the authored movement TAsset.
template <class TAsset> class AuthoredBulletMovement : public BulletMovementHandler {
public:
    BulletMovementHandler& Serve(Bullet& bullet, const TAsset& asset) {
        m_Bullet = &bullet;
        m_Asset = &asset;
        m_SpeedMultiplier = 1;
        Movement = {};
        OnInitialize();
        return *this;
    }

protected:
    virtual void OnInitialize() {}  // the bullet is at the place of its emission

    const TAsset* m_Asset = nullptr;
};

// Base of movements along a direction.
template <class TAsset> class FlyingBulletMovement : public AuthoredBulletMovement<TAsset> {
public:
    void Update(float deltaTime) override {
        this->Movement = m_Direction * (this->m_Asset->Speed * deltaTime * this->m_SpeedMultiplier);
        this->m_Bullet->GetTransform().Translate(this->Movement);
    }

protected:
    Engine::Vector3 m_Direction;
};

}  // namespace Ashvane
