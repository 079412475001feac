#pragma once

#include <span>

#include "abilities/Fwd.h"

namespace Ashvane {

class AbilityUtility {
public:
    // Whether the ability fits at least one of the patterns.
    static bool IsValid(std::span<const AbilityTag> validTags, IAbilityBehaviour& ability);
};

}  // namespace Ashvane
