#pragma once

#include <memory>
#include <vector>

#include "abilities/actions/AbilityAction.h"
#include "abilities/notifications/AbilityNotifyVerifier.h"

namespace Ashvane {

// The authored trigger of an ability: the event that it waits for, and the actions that the event triggers.
class AbilityNotifyListener {
public:
    std::unique_ptr<AbilityNotifyVerifier> Verifier;
    std::vector<std::unique_ptr<AbilityAction>> Callbacks;

    IAbilityNotifyListenerHandler& CreateHandler(IAbilityBehaviour& ability) const;
};

}  // namespace Ashvane
