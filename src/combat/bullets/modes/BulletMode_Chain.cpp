#include <array>

#include "combat/bullets/modes/AuthoredBulletMode.h"
#include "combat/bullets/modes/BulletMode.h"
#include "core/helpers/LayerDefine.h"
#include "engine/data/Kinds.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "variables/DescribeVariables.h"
#include "variables/Variable.h"

namespace Ashvane {

// After each hit, turns towards another target nearby.
class BulletMode_Chain : public BulletMode {
public:
    float LifeTime = 1;  // seconds from one hit to the next; with 0 or less there is no limit
    Variable JumpCount = 1, JumpRadius = 1, Damage = 0, DamagePower = 1;

    BulletModeHandler& CreateHandler(Bullet& bullet) const override;

private:
    class Handler;
};

DESCRIBE(BulletMode_Chain, (), LifeTime, JumpCount, JumpRadius, Damage, DamagePower);

CONTENT_KIND(BulletMode, BulletMode_Chain);

class BulletMode_Chain::Handler : public SweepingBulletMode<BulletMode_Chain> {
public:
    void Release() override { ObjectPool<Handler>::Release(this); }
    void Active() override {
        SweepingBulletMode::Active();
        m_JumpCounter = 0;
    }
    bool IsAlive() const override {
        const bool inTime = m_Asset->LifeTime <= 0 || m_Timer < m_Asset->LifeTime;
        return inTime && m_JumpCounter < m_Asset->JumpCount.IntValue(m_Bullet->Variables());
    }

private:
    bool OnMadeDamage(int) override {
        m_Timer = 0;
        m_JumpCounter++;
        TurnToNext();
        return false;
    }

    // Turns towards the last found target that the bullet hasn't met yet. Without one, the bullet keeps its direction.
    void TurnToNext() {
        const int mask = m_Bullet->TargetLayer() & ~(LayerDefine::Pillar().Mask | LayerDefine::Bullet().Mask);
        std::array<Engine::Ref<Engine::Collider>, BulletTrigger::MaxHitCount> found;
        const int count = Engine::Physics::OverlapSphere(m_Bullet->Position(), Value(m_Asset->JumpRadius), mask, found);
        for (int i = 0; i < count; i++) {
            const Engine::SceneObject& object = found[i]->Object();
            if (!m_Checker.Contains(object.InstanceId()))
                m_Bullet->Movement().SetDestination(object.GetTransform().Position());
        }
    }

    int m_JumpCounter = 0;
};

BulletModeHandler& BulletMode_Chain::CreateHandler(Bullet& bullet) const {
    return ObjectPool<Handler>::Get().Serve(bullet, *this);
}

}  // namespace Ashvane
