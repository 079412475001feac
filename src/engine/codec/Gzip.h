#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

namespace Ashvane::Engine::Codec {

std::string Gzip(std::string_view data);  // level 6

// None when the data is malformed or truncated, or would unpack to more than `mostBytes`.
[[nodiscard]] std::optional<std::string> Gunzip(std::string_view packed, std::size_t mostBytes);

}  // namespace Ashvane::Engine::Codec
