#pragma once

#include <string>
#include <string_view>

#include "engine/codec/Ciphers.h"
#include "kit/runtime/Fwd.h"

namespace Halvexkit {

// Encrypts messages between the game and its server. Decryption is the same operation.
class RC4 {
public:
    static std::string Encrypt(std::string_view key, std::string_view data) { return Engine::Codec::Rc4(key, data); }
    static std::string Decrypt(std::string_view key, std::string_view data) { return Engine::Codec::Rc4(key, data); }
};

}  // namespace Halvexkit
