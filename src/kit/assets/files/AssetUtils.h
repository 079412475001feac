#pragma once

#include <string>
#include <string_view>

#include "kit/assets/Fwd.h"

namespace Halvexkit::Asset {

class AssetUtils {
public:
    // The digest of a file as version documents write it: 32 hexadecimal digits in lower case. Empty when there is no
    // such file, or when it can't be read. Any thread may ask; a large file takes its time.
    static std::string BuildFileMd5(const std::string& filename);
    static std::string FormatMD5(std::string_view digest);
    static bool SameDigest(std::string_view one, std::string_view other) { return Trimmed(one) == Trimmed(other); }
    static std::string_view Trimmed(std::string_view text);  // without blanks around it
    static std::string CreateMD5(std::string_view data);     // 16 bytes

    static void Empty(const std::string& directory);  // which remains; throws when the disk refuses
};

}  // namespace Halvexkit::Asset
