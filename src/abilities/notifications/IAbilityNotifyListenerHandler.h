#pragma once

#include <memory>
#include <span>

#include "abilities/Fwd.h"

namespace Ashvane {

// The trigger of one running ability, from its acquisition until it is deprived. Belongs to a pool.
class IAbilityNotifyListenerHandler {
public:
    virtual ~IAbilityNotifyListenerHandler() = default;

    virtual void SetCallbacks(std::span<const std::unique_ptr<AbilityAction>> callbacks) = 0;  // owned by the asset
    virtual void Register() = 0;
    virtual void UnRegister() = 0;  // returns the handler to its pool
};

}  // namespace Ashvane
