/*
 * Turns settings into Base64 of their AES message and back, under one key from the configuration.
 * Encrypt and Decrypt handle text, and go through the two functions for raw bytes, which neither
 * refuse empty input themselves nor look at the encoding.
 */
#include "plugins/settings/EncryptDecrypt.h"

#include "engine/base/Text.h"
#include "engine/codec/Base64.h"
#include "engine/codec/Ciphers.h"
#include "kit/runtime/settings/ConfigurationController.h"

namespace Plexor {

using namespace Ashvane::Engine::Codec;

namespace {

const std::string& Key() { return Halvexkit::ConfigurationController::Instance().PluginsConfigKey(); }

}  // namespace

// Fetches the key and drops it, so that a bad key shows at this call and not at the first message.
void EncryptDecrypt::Init() { Key(); }

std::string EncryptDecrypt::EncryptBytes(std::string_view input) { return AesEncrypt(AesMode::Ecb, Key(), {}, input); }

std::optional<std::string> EncryptDecrypt::DecryptBytes(std::string_view input) {
    return AesDecrypt(AesMode::Ecb, Key(), {}, input);
}

std::optional<std::string> EncryptDecrypt::Encrypt(std::string_view input) {
    return input.empty() ? std::nullopt : std::optional(ToBase64(EncryptBytes(input)));
}

// Line ends are cut off first, as a text file may end with one. A wrong key can still yield bytes,
// so a result that isn't valid UTF-8 counts as a failure too.
std::optional<std::string> EncryptDecrypt::Decrypt(std::string_view input) {
    while (!input.empty() && (input.back() == '\n' || input.back() == '\r')) input.remove_suffix(1);
    const std::optional<std::string> bytes = input.empty() ? std::nullopt : FromBase64(input);
    std::optional<std::string> text = bytes ? DecryptBytes(*bytes) : std::nullopt;
    return text && Ashvane::Engine::IsValidUtf8(*text) ? std::move(text) : std::nullopt;
}

}  // namespace Plexor
