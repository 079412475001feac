#pragma once

#include "abilities/Fwd.h"

namespace Ashvane {

// The wishes that gods have granted to the hero.
class GodWishDirector {
public:
    explicit GodWishDirector(AbilityDirector&) {}

    bool AlreadyOwned(int godWishId) const { return false; }
    void Clear() {}
};

}  // namespace Ashvane
