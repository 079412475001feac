#pragma once

#include "abilities/IAbilityBehaviour.h"

namespace Ashvane {

// One authored step of an ability. Actions have no state, because all running abilities of an asset share them. A new
// kind is one source in this folder with the class, its DESCRIBE and a line:
// `CONTENT_KIND(AbilityAction, AbilityAction_Delay);`
class AbilityAction {
public:
    virtual ~AbilityAction() = default;

    // The ability may have been deprived already, and its owner may be destroyed. For `target` see
    // `IAbilityBehaviour::ProcessAction`.
    virtual void Invoke(IAbilityBehaviour& behaviour, Engine::Tracked* target) const = 0;

protected:
    static Engine::Tracked* Choose(AbilityTarget which, const IAbilityBehaviour& behaviour, Engine::Tracked* target) {
        return which == AbilityTarget::Target ? target : behaviour.Owner();
    }
};

}  // namespace Ashvane
