/*
 * Keeps texts in the settings, encrypted first and then written as Base64; reading undoes the two
 * steps in reverse order and falls back to the caller's default. The other functions recognise a
 * full disk, load a text from a url while the caller waits, and request the advertising id.
 */
#include "kit/runtime/helpers/StorageUtils.h"

#include <utility>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/codec/Base64.h"
#include "engine/files/Settings.h"
#include "engine/net/HttpCall.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/ciphers/RijndaelManager.h"

namespace Halvexkit::Utils {

namespace {

// Gives none for text that isn't Base64, for an empty result and for a broken cipher text. Other
// exceptions pass through to the caller.
std::optional<std::string> Deciphered(const std::string& stored) {
    const std::optional<std::string> bytes = Engine::Codec::FromBase64(stored);
    if (!bytes || bytes->empty()) return std::nullopt;
    try {
        return RijndaelManager::Instance().DecryptStringFromBytes(*bytes);
    } catch (const BrokenCipherText&) {
        return std::nullopt;
    }
}

}  // namespace

void SaveToLocal(std::string_view key, const std::string& text) {
    Engine::Settings::SetText(key, Engine::Codec::ToBase64(RijndaelManager::Instance().EncryptStringToBytes(text)));
}

std::string ReadFromLocal(std::string_view key, const std::string& defaultText) {
    // A missing key is a normal case and gives the default without a warning; only a value that
    // exists but can't be read is logged, by its key.
    if (!Engine::Settings::Has(key)) return defaultText;
    if (std::optional<std::string> text = Deciphered(Engine::Settings::Text(key))) return std::move(*text);
    Engine::Log::Write(Engine::LogLevel::Warning, "the stored value \"" + std::string(key) + "\" is damaged");
    return defaultText;
}

bool IsDiskFull(const Engine::Files::Outcome& outcome) {
    // The constant is above the largest int, so the cast gives the negative int with the same
    // bits, which can then be compared with ResultCode.
    constexpr int handleDiskFull = static_cast<int>(0x80070027);
    return outcome.ResultCode == handleDiskFull || outcome.ResultCode == Engine::Files::Outcome::NoSpaceLeft;
}

std::optional<std::string> WWWLoadText(const std::string& url) {
    constexpr float longestWait = 15;  // seconds
    try {
        Engine::HttpReply reply = Engine::HttpGetNow(url, longestWait);
        // Body is a member of a local object, so without the move it would be copied. A reply
        // without success and a thrown error both end in the same empty result.
        if (reply.Success()) return std::move(reply.Body);
        DebugUtil::LogWarning("a text couldn't be loaded: status {0}", reply.Status);
    } catch (const Engine::Error& error) {
        DebugUtil::LogWarning("a text couldn't be loaded: {0}", error.what());
    }
    return std::nullopt;
}

void GetADIDByPlatformAsync(Engine::Listener<const Engine::Pending<std::string>&> callback) {
    Engine::AdvertisingId().Then(std::move(callback));
}

}  // namespace Halvexkit::Utils
