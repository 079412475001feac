#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

namespace Ashvane::Engine::Codec {

std::string Gzip(std::string_view data);  // level 6

// Nothing when the stream is broken or cut, or when more than this many bytes come out of it.
[[nodiscard]] std::optional<std::string> Gunzip(std::string_view packed, std::size_t mostBytes);

}  // namespace Ashvane::Engine::Codec
