#pragma once

#include "abilities/notifications/IAbilityNotifyListenerHandler.h"

namespace Ashvane {

// The kind of event that a trigger waits for, and the condition it has to meet.
class AbilityNotifyVerifier {
public:
    virtual ~AbilityNotifyVerifier() = default;
    virtual IAbilityNotifyListenerHandler& CreateHandler(IAbilityBehaviour& ability) const = 0;
};

}  // namespace Ashvane
