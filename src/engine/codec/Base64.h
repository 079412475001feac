#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Ashvane::Engine::Codec {

std::string ToBase64(std::string_view bytes);  // standard alphabet, padded with "=", on one line

// Accepts only the form that ToBase64 writes: no white space, no missing "=". None for anything else.
[[nodiscard]] std::optional<std::string> FromBase64(std::string_view text);

}  // namespace Ashvane::Engine::Codec
