#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Halvexkit {

// Enciphers messages under the deployment's AES key. Each message brings its own random start vector along, so equal
// texts give different messages. A deployment without that key gets an error from every call.
class AESUtils {
public:
    static std::optional<std::string> AESEncrypt(std::string_view data);  // none when the key has a wrong length

    // None for a message that is incomplete or was made under another key. Throws when it is shorter than a start
    // vector.
    static std::optional<std::string> AESDecryptBytes(std::string_view message);
    static std::optional<std::string> AESDecrypt(std::string_view message);  // as a text
};

}  // namespace Halvexkit
