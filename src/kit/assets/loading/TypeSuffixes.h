#pragma once

#include <span>
#include <string_view>
#include <typeinfo>

namespace Halvexkit::Asset {

// Suffixes of files for this class of assets, the most usual first; empty for a class that isn't delivered.
std::span<const std::string_view> SuffixesOf(const std::type_info& kind);

}  // namespace Halvexkit::Asset
