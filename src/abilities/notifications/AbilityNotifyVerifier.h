#pragma once

#include <string_view>

#include "abilities/notifications/IAbilityNotifyListenerHandler.h"

namespace Ashvane {

// The kind of event that a trigger waits for, and the condition it has to meet.
class AbilityNotifyVerifier {
public:
    virtual ~AbilityNotifyVerifier() = default;
    virtual IAbilityNotifyListenerHandler& CreateHandler(IAbilityBehaviour& ability) const = 0;

    virtual std::string_view EmptyCondition() const { return {}; }  // a list of its own without which no event fits
};

}  // namespace Ashvane
