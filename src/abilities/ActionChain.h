#pragma once

#include "abilities/Fwd.h"

namespace Ashvane {

// Actions may set off further ones within the same call: a blow is answered by a blow, which is answered in turn. Each
// run of actions is a link of such a chain. Content can close it into a loop, so it breaks when it gets too long.
class ActionChain {
public:
    static constexpr int MaxLength = 32;

    explicit ActionChain(const AbilityAsset& ability);
    ~ActionChain();
    ActionChain(const ActionChain&) = delete;
    ActionChain& operator=(const ActionChain&) = delete;

    bool GoesOn() const;  // false: no action of this link runs any more
};

}  // namespace Ashvane
