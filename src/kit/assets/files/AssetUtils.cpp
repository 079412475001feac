/*
 * Produces MD5 digests in the text form of version documents, where a file's digest goes through
 * `FormatMD5` so that it can be compared with `SameDigest`, and clears folders.
 */
#include "kit/assets/files/AssetUtils.h"

#include <filesystem>

#include "engine/codec/Digests.h"
#include "kit/runtime/DebugUtil.h"

namespace Halvexkit::Asset {

std::string AssetUtils::BuildFileMd5(const std::string& filename) {
    std::error_code unknown;
    // A missing file gives "" silently. Only one that exists but can't be read is logged.
    if (!std::filesystem::exists(filename, unknown)) return {};
    if (const auto digest = Engine::Codec::Md5OfFile(filename)) return FormatMD5(*digest);
    DebugUtil::LogError("{0} can't be read", filename);
    return {};
}

std::string AssetUtils::FormatMD5(std::string_view digest) { return Engine::Codec::Hex(digest); }

std::string_view AssetUtils::Trimmed(std::string_view text) {
    constexpr const char* Blanks = " \t\r\n\v\f";
    const std::size_t first = text.find_first_not_of(Blanks);
    // "\tab\n" has its first letter at 1 and its last at 2, which gives 2 - 1 + 1 = 2 characters.
    return first == text.npos ? std::string_view() : text.substr(first, text.find_last_not_of(Blanks) - first + 1);
}

std::string AssetUtils::CreateMD5(std::string_view data) { return Engine::Codec::Md5(data); }

void AssetUtils::Empty(const std::string& directory) {
    for (const auto& entry : std::filesystem::directory_iterator(directory)) std::filesystem::remove_all(entry);
}

}  // namespace Halvexkit::Asset
