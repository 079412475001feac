#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Plexor {

// Encrypts the settings of outside services with the deployment's `PluginsConfigKey`. Equal texts give equal messages.
// None for an empty text, and for a message that was encrypted with another key.
class EncryptDecrypt {
public:
    static void Init();                                                 // throws when the deployment has no valid key
    static std::optional<std::string> Encrypt(std::string_view input);  // as Base64
    static std::optional<std::string> Decrypt(std::string_view input);
    static std::string EncryptBytes(std::string_view input);
    static std::optional<std::string> DecryptBytes(std::string_view input);
};

}  // namespace Plexor
