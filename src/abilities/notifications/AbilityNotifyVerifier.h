#pragma once

#include <string_view>

#include "abilities/notifications/IAbilityNotifyListenerHandler.h"

namespace Ashvane {

// The kind of event that a trigger waits for, and the conditions for the event.
class AbilityNotifyVerifier {
public:
    virtual ~AbilityNotifyVerifier() = default;
    virtual IAbilityNotifyListenerHandler& CreateHandler(IAbilityBehaviour& ability) const = 0;

    // The name of an empty list without whose entries no event fits; an empty text when there is none.
    virtual std::string_view EmptyCondition() const { return {}; }
};

}  // namespace Ashvane
