#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Ashvane::Engine::Codec {

// Encrypts and decrypts. Every call begins with a new key stream and uses it from its first byte.
std::string Rc4(std::string_view key, std::string_view data);

// AES with a key of 16, 24 or 32 bytes and PKCS #7 padding. `vector` is the initialization vector: "" for Ecb, 16 bytes
// for the others. Cfb feeds back whole blocks (CFB128).
enum class AesMode { Ecb, Cbc, Cfb };
std::string AesEncrypt(AesMode mode, std::string_view key, std::string_view vector, std::string_view data);

// None when the length or the padding is wrong, which is how a wrong key usually shows.
[[nodiscard]] std::optional<std::string> AesDecrypt(AesMode mode, std::string_view key, std::string_view vector,
                                                    std::string_view data);

}  // namespace Ashvane::Engine::Codec
