#include <unordered_map>

#include "combat/bullets/modes/AuthoredBulletMode.h"
#include "combat/bullets/modes/BulletMode.h"
#include "core/time/Timer.h"
#include "engine/data/Kinds.h"
#include "variables/DescribeVariables.h"
#include "variables/Variable.h"

namespace Ashvane {

// Hurts all targets inside repeatedly, with more damage each time.
class BulletMode_Interval : public BulletMode {
public:
    Variable Duration = 1;      // seconds; with a negative value the bullet doesn't end by itself
    float TriggerInterval = 0;  // seconds between hits; the first comes at once, and is the only one with 1/60 or less
    Variable Damage = 0, DamagePower = 1, DamageAdditionToSameTarget = 0;

    BulletModeHandler& CreateHandler(Bullet& bullet) const override;

private:
    class Handler;
};

DESCRIBE(BulletMode_Interval, (), Duration, TriggerInterval, Damage, DamagePower, DamageAdditionToSameTarget);

CONTENT_KIND(BulletMode, BulletMode_Interval);

class BulletMode_Interval::Handler : public AuthoredBulletMode<BulletMode_Interval>,
                                     public Engine::Tracked,
                                     public ITimerIntervalListener {
public:
    bool IsAlive() const override { return m_Timer.IsTicking(); }
    void Active() override {
        m_Interval = m_Asset->TriggerInterval;
        m_Timer.SetDuration(Value(m_Asset->Duration));
        m_Timer.Start();
    }
    void Update(float) override {}
    void Release() override {
        m_Timer.Stop(false);
        m_Counter.clear();
        ObjectPool<Handler>::Release(this);
    }

private:
    float Interval() const override { return m_Interval; }
    bool TriggerWhenStart() const override { return true; }
    void OnInterval() override {  // the timer also runs when the descriptor was destroyed
        if (m_Bullet->IsLoaded()) DetectByOverlay();
    }

    bool CanMakeDamage(int) override { return true; }
    float DamageOf(int targetId) const override {
        const auto met = m_Counter.find(targetId);
        const float times = met != m_Counter.end() ? float(met->second) : 0;
        return (Value(m_Asset->Damage) + Value(m_Asset->DamageAdditionToSameTarget) * times) *
               Value(m_Asset->DamagePower);
    }
    bool OnMadeDamage(int targetId) override {
        m_Counter[targetId]++;
        return false;
    }
    bool ShowsHitsOnBullets() const override { return false; }

    float m_Interval = 0;
    std::unordered_map<int, int> m_Counter;  // number of hits by target id
    Timer m_Timer{*this, TimerUpdater::FixedUpdate, Timer::MinDuration};
};

BulletModeHandler& BulletMode_Interval::CreateHandler(Bullet& bullet) const {
    return ObjectPool<Handler>::Get().Serve(bullet, *this);
}

}  // namespace Ashvane
