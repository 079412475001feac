#pragma once

#include <span>
#include <string_view>
#include <typeinfo>

namespace Halvexkit::Asset {

// Those that files of this class of assets may have, the likeliest first; none for a class that isn't delivered.
std::span<const std::string_view> SuffixesOf(const std::type_info& kind);

}  // namespace Halvexkit::Asset
