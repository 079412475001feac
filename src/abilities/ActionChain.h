#pragma once

#include "abilities/Fwd.h"

namespace Ashvane {

// Actions can trigger further actions within the same call: a hit triggers a hit, which triggers the next one. Each run
// of actions is a link of such a chain. Content can make the chain endless, so it breaks when it gets too long.
class ActionChain {
public:
    static constexpr int MaxLength = 32;

    explicit ActionChain(const AbilityAsset& ability);
    ~ActionChain();
    ActionChain(const ActionChain&) = delete;
    ActionChain& operator=(const ActionChain&) = delete;

    bool GoesOn() const;  // false: this link runs no further actions
};

}  // namespace Ashvane
