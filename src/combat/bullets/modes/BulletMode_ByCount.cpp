#include "combat/bullets/modes/AuthoredBulletMode.h"
#include "combat/bullets/modes/BulletMode.h"
#include "engine/data/Kinds.h"
#include "variables/DescribeVariables.h"
#include "variables/Variable.h"

namespace Ashvane {

// Ends after a number of hits. Each target is hit once.
class BulletMode_ByCount : public BulletMode {
public:
    float LifeTime = 1;  // seconds; with 0 or less there is no limit
    Variable HitCount = 1, Damage = 0, DamagePower = 1;

    BulletModeHandler& CreateHandler(Bullet& bullet) const override;

private:
    class Handler;
};

DESCRIBE(BulletMode_ByCount, (), LifeTime, HitCount, Damage, DamagePower);

CONTENT_KIND(BulletMode, BulletMode_ByCount);

class BulletMode_ByCount::Handler : public SweepingBulletMode<BulletMode_ByCount> {
public:
    void Release() override { ObjectPool<Handler>::Release(this); }
    void Active() override {
        SweepingBulletMode::Active();
        m_Counter = 0;
    }
    bool IsAlive() const override {
        const bool inTime = m_Asset->LifeTime <= 0 || m_Timer < m_Asset->LifeTime;
        return inTime && m_Counter < m_Asset->HitCount.IntValue(m_Bullet->Variables());
    }

private:
    bool OnMadeDamage(int) override {
        m_Counter++;
        return !IsAlive();
    }

    int m_Counter = 0;
};

BulletModeHandler& BulletMode_ByCount::CreateHandler(Bullet& bullet) const {
    return ObjectPool<Handler>::Get().Serve(bullet, *this);
}

}  // namespace Ashvane
