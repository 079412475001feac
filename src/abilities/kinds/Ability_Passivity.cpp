/*
 * Provides an ability that enables its passive effects, may run a timer and may show an effect.
 * Everything after the acquisition, including the end, is left to `TimedAbility`.
 */
#include "abilities/kinds/DescribeAbilityKinds.h"
#include "core/pools/ObjectPool.h"

namespace Ashvane {

// Only has passive effects: most wishes, talents and buffs.
class Ability_Passivity : public TimedAbilityAsset {
protected:
    AbilityBehaviour& TakeBehaviour() const override;
};

class AbilityBehaviour_Passivity : public TimedAbility {
public:
    void OnAcquire() override;

protected:
    void ReturnToPool() override { ObjectPool<AbilityBehaviour_Passivity>::Release(this); }
};

DESCRIBE(Ability_Passivity, (TimedAbilityAsset), Passivity);

CONTENT_KIND(Engine::Asset, Ability_Passivity);

AbilityBehaviour& Ability_Passivity::TakeBehaviour() const { return ObjectPool<AbilityBehaviour_Passivity>::Get(); }

void AbilityBehaviour_Passivity::OnAcquire() {
    EnablePassivity();
    // A duration of 0 starts the timer as well; only a negative one leaves the ability without a
    // timer, to last until it is deprived.
    if (ReadDuration() >= 0) StartTimer();
    ShowEffect();
}

}  // namespace Ashvane
