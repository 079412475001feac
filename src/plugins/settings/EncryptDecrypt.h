#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace Plexor {

// The cipher of the plug-in settings, under the deployment's `PluginsConfigKey`. The same text always gives the same
// message. Nothing for an empty text, and for what was enciphered under another key.
class EncryptDecrypt {
public:
    static void Init();  // throws when the deployment has no such key, as the first use would
    static std::optional<std::string> Encrypt(std::string_view input);  // as Base64
    static std::optional<std::string> Decrypt(std::string_view input);
    static std::string EncryptBytes(std::string_view input);
    static std::optional<std::string> DecryptBytes(std::string_view input);
};

}  // namespace Plexor
