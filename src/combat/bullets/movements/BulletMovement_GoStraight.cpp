/*
 * Sends a bullet along its forward direction, and lets a later destination change the heading.
 * CreateHandler serves a pooled Handler with the bullet and this asset, and Release gives it back
 * to the same pool.
 */
#include "combat/bullets/movements/AuthoredBulletMovement.h"
#include "combat/bullets/movements/BulletMovement.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

// Flies straight ahead. A new destination turns the bullet, but doesn't change its height.
class BulletMovement_GoStraight : public BulletMovement {
public:
    float Speed = 0;  // units per second

    BulletMovementHandler& CreateHandler(Bullet& bullet) const override;

private:
    class Handler;
};

DESCRIBE(BulletMovement_GoStraight, (), Speed);

CONTENT_KIND(BulletMovement, BulletMovement_GoStraight);

class BulletMovement_GoStraight::Handler : public FlyingBulletMovement<BulletMovement_GoStraight> {
public:
    void Release() override { ObjectPool<Handler>::Release(this); }
    void SetDestination(Engine::Vector3 worldPosition) override {
        const Engine::Vector3 way = worldPosition - m_Bullet->Position(), level = {way.x, 0, way.z};
        // A destination right above, below or at the bullet has no level part to normalize, so the
        // old direction stays. Otherwise, a way of (3, 7, 4) gives (0.6, 0, 0.8).
        if (level == Engine::Vector3()) return;
        m_Direction = Normalize(level);
        m_Bullet->GetTransform().SetForward(m_Direction);
    }

private:
    // Taken as it is, without the levelling that SetDestination does.
    void OnInitialize() override { m_Direction = m_Bullet->GetTransform().Forward(); }
};

BulletMovementHandler& BulletMovement_GoStraight::CreateHandler(Bullet& bullet) const {
    return ObjectPool<Handler>::Get().Serve(bullet, *this);
}

}  // namespace Ashvane
