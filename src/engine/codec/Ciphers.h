#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Ashvane::Engine::Codec {

// Both ways the same. Every call starts afresh and uses the key stream from its first byte.
std::string Rc4(std::string_view key, std::string_view data);

// AES under a key of 16, 24 or 32 bytes, filled up to whole blocks as PKCS #7 says. Ecb takes no start vector, the
// others one of 16 bytes. Cfb feeds back whole blocks.
enum class AesMode { Ecb, Cbc, Cfb };
std::string AesEncrypt(AesMode mode, std::string_view key, std::string_view vector, std::string_view data);

// Nothing when the length or the filling is wrong, as it mostly is under a wrong key.
[[nodiscard]] std::optional<std::string> AesDecrypt(AesMode mode, std::string_view key, std::string_view vector,
                                                    std::string_view data);

}  // namespace Ashvane::Engine::Codec
