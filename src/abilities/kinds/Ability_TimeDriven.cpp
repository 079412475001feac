/*
 * Runs one list of actions on acquisition and another when the time is over, then deprives itself.
 * The timer reaches the second list through `OnEnd`, and an ability without a positive duration
 * calls `OnEnd` directly. Passive effects are enabled before the first list runs.
 */
#include "abilities/actions/AbilityAction.h"
#include "abilities/kinds/DescribeAbilityKinds.h"
#include "core/pools/ObjectPool.h"

namespace Ashvane {

// Runs actions at its begin and others when its time is over. Without a duration both run at once.
class Ability_TimeDriven : public TimedAbilityAsset {
public:
    // Replaces the base default of -1, so that an asset with no authored duration finishes at
    // once.
    Ability_TimeDriven() { Duration = 0; }

    std::vector<std::unique_ptr<AbilityAction>> OnStart, OnEnd;

protected:
    AbilityBehaviour& TakeBehaviour() const override;
};

class AbilityBehaviour_TimeDriven : public TimedAbility {
public:
    // The timer advances with the fixed update, unlike the default of `TimedAbility`.
    AbilityBehaviour_TimeDriven() : TimedAbility(TimerUpdater::FixedUpdate) {}

    void OnAcquire() override;
    void OnEnd() override;

protected:
    void ReturnToPool() override { ObjectPool<AbilityBehaviour_TimeDriven>::Release(this); }

private:
    const Ability_TimeDriven& Asset() const { return static_cast<const Ability_TimeDriven&>(AbilityAsset()); }
};

DESCRIBE(Ability_TimeDriven, (TimedAbilityAsset), OnStart, OnEnd, Passivity);

CONTENT_KIND(Engine::Asset, Ability_TimeDriven);

AbilityBehaviour& Ability_TimeDriven::TakeBehaviour() const { return ObjectPool<AbilityBehaviour_TimeDriven>::Get(); }

void AbilityBehaviour_TimeDriven::OnAcquire() {
    EnablePassivity();
    ProcessAction(Asset().OnStart, nullptr);
    if (!IsValid()) return;  // an action has deprived this ability
    ShowEffect();
    if (ReadDuration() > 0) {
        StartTimer();
    } else {
        // Negative durations come here too: with -1 the end actions run at once, although -1 means
        // "never ends" for other timed abilities.
        OnEnd();
    }
}

void AbilityBehaviour_TimeDriven::OnEnd() {
    // The actions come first because the base call deprives the ability that they run on.
    ProcessAction(Asset().OnEnd, nullptr);
    TimedAbility::OnEnd();
}

}  // namespace Ashvane
