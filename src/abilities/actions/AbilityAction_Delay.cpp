/*
 * Starts a routine that waits and then gives the inner action back to the ability to process. An
 * action without an inner one does nothing.
 */
#include "abilities/IAbilityBehaviour.h"
#include "abilities/actions/AbilityAction.h"
#include "core/pools/Pinned.h"
#include "core/time/MonoManager.h"
#include "core/time/TimeDefine.h"
#include "engine/data/Kinds.h"
#include "engine/scene/StartRoutine.h"

namespace Ashvane {

// Runs an action later, also when the ability has ended by then.
class AbilityAction_Delay : public AbilityAction {
public:
    float DelayTime = 0;  // seconds of game time
    std::unique_ptr<AbilityAction> Action;

    void Invoke(IAbilityBehaviour& behaviour, Engine::Tracked* target) const override;

private:
    // The ability and the target are passed by value because the routine outlasts the call: the
    // pin keeps the ability, while the lease doesn't keep the target.
    static Engine::Routine Run(const AbilityAction_Delay* delay, Pinned<IAbilityBehaviour> ability,
                               Engine::Lease<Engine::Tracked> target);
};

DESCRIBE(AbilityAction_Delay, (), DelayTime, Action);

CONTENT_KIND(AbilityAction, AbilityAction_Delay);

void AbilityAction_Delay::Invoke(IAbilityBehaviour& behaviour, Engine::Tracked* target) const {
    if (Action != nullptr) Engine::StartRoutine(MonoManager::Instance(), Run(this, &behaviour, target));
}

Engine::Routine AbilityAction_Delay::Run(const AbilityAction_Delay* delay, Pinned<IAbilityBehaviour> ability,
                                         Engine::Lease<Engine::Tracked> target) {
    // Even a delay of 0 passes through this yield.
    co_yield TimeDefine::GetSeconds(delay->DelayTime);
    // The target is looked up only now and is none if it was destroyed during the wait.
    ability->ProcessAction(*delay->Action, target.Get());
}

}  // namespace Ashvane
