#pragma once

#include <cstddef>
#include <string_view>

namespace Ashvane::Engine {

constexpr std::size_t DeepestNesting = 200;  // of JSON, and of other trees in files

// Position of the first bracket of a JSON text that nests deeper than allowed; the text's size when there is none.
std::size_t TooDeepAt(std::string_view text);

}  // namespace Ashvane::Engine
