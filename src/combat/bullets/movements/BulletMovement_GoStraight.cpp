#include "combat/bullets/movements/BulletMovement_GoStraight.h"

#include "combat/bullets/movements/AuthoredBulletMovement.h"

namespace Ashvane {

namespace {

class Handler : public FlyingBulletMovement<BulletMovement_GoStraight> {
public:
    void Release() override { ObjectPool<Handler>::Release(this); }
    void SetDestination(Engine::Vector3 worldPosition) override {
        const Engine::Vector3 way = worldPosition - m_Bullet->Position(), level = {way.x, 0, way.z};
        if (level == Engine::Vector3()) return;
        m_Direction = Normalize(level);
        m_Bullet->GetTransform().SetForward(m_Direction);
    }

private:
    void OnInitialize() override { m_Direction = m_Bullet->GetTransform().Forward(); }
};

}  // namespace

BulletMovementHandler& BulletMovement_GoStraight::CreateHandler(Bullet& bullet) const {
    return ObjectPool<Handler>::Get().Serve(bullet, *this);
}

}  // namespace Ashvane
