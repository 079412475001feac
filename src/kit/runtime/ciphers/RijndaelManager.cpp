/*
 * Enciphers and deciphers stored values with a key and an initialisation vector that are copied
 * from the configuration when the service is created. Both operations run `Check` before they use
 * the cipher.
 */
#include "kit/runtime/ciphers/RijndaelManager.h"

#include <optional>

#include "engine/codec/Ciphers.h"
#include "kit/runtime/settings/ConfigurationController.h"

namespace Halvexkit {

void RijndaelManager::InitImmediately() {
    const ConfigurationController& settings = ConfigurationController::Instance();
    RijndaelKey = settings.RijndaelKey();
    RijndaelIV = settings.RijndaelIV();
}

void RijndaelManager::Check(std::string_view argument) const {
    if (argument.empty()) throw Engine::Error("there is nothing to encipher or decipher");
    // Both are also empty when a scene contained the service, since `InitImmediately` isn't called
    // then.
    if (RijndaelKey.empty() || RijndaelIV.empty()) throw Engine::Error("the cipher of stored values has no key");
}

std::string RijndaelManager::EncryptStringToBytes(std::string_view text) const {
    Check(text);
    return Engine::Codec::AesEncrypt(Engine::Codec::AesMode::Cbc, RijndaelKey, RijndaelIV, text);
}

std::string RijndaelManager::DecryptStringFromBytes(std::string_view bytes) const {
    Check(bytes);
    std::optional<std::string> text =
        Engine::Codec::AesDecrypt(Engine::Codec::AesMode::Cbc, RijndaelKey, RijndaelIV, bytes);
    // A type of its own lets callers tell unreadable bytes from the plain `Error` of `Check`.
    if (!text) throw BrokenCipherText();
    return std::move(*text);
}

}  // namespace Halvexkit
