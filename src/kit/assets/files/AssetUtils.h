#pragma once

#include <string>
#include <string_view>

#include "kit/assets/Fwd.h"

namespace Halvexkit::Asset {

class AssetUtils {
public:
    // The MD5 digest of a file as in version documents: 32 hexadecimal digits in lower case. "" when the file can't be
    // read. Any thread may call; a large file takes long.
    static std::string BuildFileMd5(const std::string& filename);
    static std::string FormatMD5(std::string_view digest);
    static bool SameDigest(std::string_view one, std::string_view other) { return Trimmed(one) == Trimmed(other); }
    static std::string_view Trimmed(std::string_view text);  // without leading and trailing blanks
    static std::string CreateMD5(std::string_view data);     // 16 bytes

    // Deletes everything in the folder, but keeps the folder; throws on an error.
    static void Empty(const std::string& directory);
};

}  // namespace Halvexkit::Asset
