#include "kit/runtime/ciphers/AESUtils.h"

#include "engine/base/Error.h"
#include "engine/base/Text.h"
#include "engine/codec/Ciphers.h"
#include "engine/codec/Secrets.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/settings/ConfigurationController.h"

namespace Halvexkit {

namespace {

constexpr std::size_t Block = 16;

// Runs a cipher with the deployment's key. When the key or the data are invalid, logs that and returns none.
template <class F> std::optional<std::string> WithKey(F&& cipher) {
    std::string key = ConfigurationController::Instance().AesKey();
    std::optional<std::string> result;
    try {
        result = cipher(key);
    } catch (const Engine::Error& error) {
        DebugUtil::LogError("AES: {0}", error.what());
    }
    Engine::Codec::Wipe(key);
    return result;
}

}  // namespace

// The random initialisation vector is encrypted, too, as the first block of the message. In CFB mode, that encrypted
// block is the initialisation vector for the rest of the message.
std::optional<std::string> AESUtils::AESEncrypt(std::string_view data) {
    return WithKey([&](const std::string& key) {
        const std::string vector = Engine::Codec::RandomBytes(Block);
        return Engine::Codec::AesEncrypt(Engine::Codec::AesMode::Cfb, key, vector, vector + std::string(data));
    });
}

std::optional<std::string> AESUtils::AESDecryptBytes(std::string_view message) {
    if (message.size() < Block) throw Engine::Error("the message is too short");
    return WithKey([&](const std::string& key) {
        return Engine::Codec::AesDecrypt(Engine::Codec::AesMode::Cfb, key, message.substr(0, Block),
                                         message.substr(Block));
    });
}

std::optional<std::string> AESUtils::AESDecrypt(std::string_view message) {
    const std::optional<std::string> bytes = AESDecryptBytes(message);
    return bytes ? std::optional(Engine::ValidUtf8(*bytes)) : std::nullopt;
}

}  // namespace Halvexkit
