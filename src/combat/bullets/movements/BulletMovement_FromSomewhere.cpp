#include "combat/bullets/movements/AuthoredBulletMovement.h"
#include "combat/bullets/movements/BulletMovement.h"
#include "engine/base/Maths.h"
#include "engine/data/Kinds.h"

namespace Ashvane {

// Starts at an offset and flies through the place of its emission, for example from the sky. The bullet doesn't turn.
class BulletMovement_FromSomewhere : public BulletMovement {
public:
    Engine::Vector3 PositionOffset;  // where the bullet starts, in world axes from the place of emission
    float Speed = 0;                 // units per second

    BulletMovementHandler& CreateHandler(Bullet& bullet) const override;

private:
    class Handler;
};

DESCRIBE(BulletMovement_FromSomewhere, (), PositionOffset, Speed);

CONTENT_KIND(BulletMovement, BulletMovement_FromSomewhere);

class BulletMovement_FromSomewhere::Handler : public FlyingBulletMovement<BulletMovement_FromSomewhere> {
public:
    void Release() override { ObjectPool<Handler>::Release(this); }
    void SetDestination(Engine::Vector3 worldPosition) override {
        m_Direction = Normalize(worldPosition - m_Bullet->Position());
    }

private:
    void OnInitialize() override {
        const Engine::Vector3 emitted = m_Bullet->Position();
        m_Bullet->GetTransform().SetPosition(emitted + m_Asset->PositionOffset);
        SetDestination(emitted);
    }
};

BulletMovementHandler& BulletMovement_FromSomewhere::CreateHandler(Bullet& bullet) const {
    return ObjectPool<Handler>::Get().Serve(bullet, *this);
}

}  // namespace Ashvane
