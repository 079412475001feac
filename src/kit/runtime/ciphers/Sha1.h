#pragma once

#include <string>
#include <string_view>

#include "kit/runtime/Fwd.h"

namespace Halvexkit {

// The SHA-1 digest of a text.
class Sha1 {
public:
    static std::string Hash(std::string_view text);    // as Base64
    static std::string HashEx(std::string_view text);  // as 40 hexadecimal digits in lower case
};

}  // namespace Halvexkit
