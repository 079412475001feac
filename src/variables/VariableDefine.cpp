/*
 * Matches a name exactly or with two digits behind it: "Damage07" is a "Damage", but "Damage7",
 * "Damage007" and "DamageUp" aren't.
 */
#include "variables/VariableDefine.h"

#include <algorithm>

namespace Ashvane {

bool VariableDefine::IsSameVariable(std::string_view nameWithIndex, std::string_view name) {
    if (!nameWithIndex.starts_with(name)) return false;
    const std::string_view index = nameWithIndex.substr(name.size());
    const auto isDigit = [](char c) { return c >= '0' && c <= '9'; };
    return index.empty() || (index.size() == 2 && std::ranges::all_of(index, isDigit));
}

}  // namespace Ashvane
