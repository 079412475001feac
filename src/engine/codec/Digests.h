#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Ashvane::Engine::Codec {

// Raw digests of 20, 32 and 16 bytes.
std::string Sha1(std::string_view data);
std::string Sha256(std::string_view data);
std::string Md5(std::string_view data);
[[nodiscard]] std::optional<std::string> Md5OfFile(const std::string& path);  // none when the file can't be read

std::string Hex(std::string_view bytes);  // lower-case, two digits a byte

}  // namespace Ashvane::Engine::Codec
