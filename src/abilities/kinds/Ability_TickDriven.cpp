/*
 * Runs a list of actions each time the ability's timer reports an interval. The timer asks the
 * behaviour for the interval and for whether to trigger at the start, so both answers must be
 * ready before it starts. Passive effects are neither described nor enabled for this kind.
 */
#include "abilities/actions/AbilityAction.h"
#include "abilities/kinds/DescribeAbilityKinds.h"
#include "core/pools/ObjectPool.h"

namespace Ashvane {

// Runs the same actions at regular intervals.
class Ability_TickDriven : public TimedAbilityAsset {
public:
    Variable Interval = 0.1f;  // seconds; an interval of a frame or less never triggers
    bool Immediately = false;  // the actions also run at the begin
    std::vector<std::unique_ptr<AbilityAction>> OnInterval;

protected:
    AbilityBehaviour& TakeBehaviour() const override;
};

class AbilityBehaviour_TickDriven : public TimedAbility {
public:
    void OnAcquire() override;

    // Evaluated once per acquisition, so variables that change later don't alter the rhythm.
    float Interval() const override { return m_Interval; }
    bool TriggerWhenStart() const override { return Asset().Immediately; }
    void OnInterval() override { ProcessAction(Asset().OnInterval, nullptr); }

protected:
    void ReturnToPool() override { ObjectPool<AbilityBehaviour_TickDriven>::Release(this); }

private:
    const Ability_TickDriven& Asset() const { return static_cast<const Ability_TickDriven&>(AbilityAsset()); }

    float m_Interval = 0;
};

DESCRIBE(Ability_TickDriven, (TimedAbilityAsset), Interval, Immediately, OnInterval);

CONTENT_KIND(Engine::Asset, Ability_TickDriven);

AbilityBehaviour& Ability_TickDriven::TakeBehaviour() const { return ObjectPool<AbilityBehaviour_TickDriven>::Get(); }

void AbilityBehaviour_TickDriven::OnAcquire() {
    // This must come before `StartTimer`: the object is pooled and would otherwise still hold the
    // interval of its previous use.
    m_Interval = Asset().Interval.FloatValue(Variables());
    ReadDuration();
    // Started whatever the duration is, because the intervals depend on a running timer even when
    // the ability never ends.
    StartTimer();
    ShowEffect();
}

}  // namespace Ashvane
