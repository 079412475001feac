#pragma once

#include <span>

#include "abilities/Fwd.h"

namespace Ashvane {

class AbilityUtility {
public:
    // At least one of the patterns fits the ability.
    static bool IsValid(std::span<const AbilityTag> validTags, IAbilityBehaviour& ability);
};

}  // namespace Ashvane
