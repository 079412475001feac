#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Halvexkit {

// Encrypts messages with the deployment's AES key. Each message contains a random initialisation vector, so equal texts
// give different messages. Every call throws when the deployment has no key.
class AESUtils {
public:
    static std::optional<std::string> AESEncrypt(std::string_view data);  // none when the key has a wrong length

    // None for a message that is incomplete or was encrypted with another key. Throws when it is shorter than the
    // initialisation vector.
    static std::optional<std::string> AESDecryptBytes(std::string_view message);
    static std::optional<std::string> AESDecrypt(std::string_view message);  // as a text
};

}  // namespace Halvexkit
