#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Ashvane::Engine::Codec {

std::string ToBase64(std::string_view bytes);  // the standard alphabet, filled up with "=", one line

// Takes exactly what ToBase64 writes: no white space, no missing "=". Anything else gives nothing.
[[nodiscard]] std::optional<std::string> FromBase64(std::string_view text);

}  // namespace Ashvane::Engine::Codec
