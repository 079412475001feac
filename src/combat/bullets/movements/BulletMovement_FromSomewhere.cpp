#include "combat/bullets/movements/BulletMovement_FromSomewhere.h"

#include "combat/bullets/movements/AuthoredBulletMovement.h"

namespace Ashvane {

namespace {

class Handler : public FlyingBulletMovement<BulletMovement_FromSomewhere> {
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

}  // namespace

BulletMovementHandler& BulletMovement_FromSomewhere::CreateHandler(Bullet& bullet) const {
    return ObjectPool<Handler>::Get().Serve(bullet, *this);
}

}  // namespace Ashvane
