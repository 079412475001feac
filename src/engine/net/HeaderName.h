#pragma once

#include <algorithm>
#include <string_view>

namespace Ashvane::Engine {

inline bool SameHeader(std::string_view a, std::string_view b) {  // ignores case
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 'a' - 'A') : c; };
    return std::ranges::equal(a, b, {}, lower, lower);
}

}  // namespace Ashvane::Engine
