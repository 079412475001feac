#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Plexor {

// Enciphers the plug-in settings under the deployment's `PluginsConfigKey`. Equal texts give equal messages. The result
// is none for an empty text, and for a message that was enciphered under another key.
class EncryptDecrypt {
public:
    static void Init();                                                 // throws when the deployment has no valid key
    static std::optional<std::string> Encrypt(std::string_view input);  // as Base64
    static std::optional<std::string> Decrypt(std::string_view input);
    static std::string EncryptBytes(std::string_view input);
    static std::optional<std::string> DecryptBytes(std::string_view input);
};

}  // namespace Plexor
