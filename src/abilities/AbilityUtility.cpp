/*
 * Tries the ability's tag against one pattern after another until one fits; an empty list fits no
 * ability.
 */
#include "abilities/AbilityUtility.h"

#include <algorithm>

#include "abilities/AbilityTag.h"
#include "abilities/IAbilityBehaviour.h"

namespace Ashvane {

bool AbilityUtility::IsValid(std::span<const AbilityTag> validTags, IAbilityBehaviour& ability) {
    return std::ranges::any_of(validTags, [&](const AbilityTag& pattern) { return pattern.Verify(ability.Tag()); });
}

}  // namespace Ashvane
