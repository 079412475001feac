#include "combat/bullets/modes/BulletMode_ByCount.h"

#include "combat/bullets/modes/AuthoredBulletMode.h"

namespace Ashvane {

namespace {

class Handler : public SweepingBulletMode<BulletMode_ByCount> {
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

}  // namespace

BulletModeHandler& BulletMode_ByCount::CreateHandler(Bullet& bullet) const {
    return ObjectPool<Handler>::Get().Serve(bullet, *this);
}

}  // namespace Ashvane
