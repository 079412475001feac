#pragma once

#include <string>
#include <string_view>

namespace Ashvane::Engine::Codec {

// The same bytes as unsigned char, as OpenSSL and zlib take them.
inline const unsigned char* Unsigned(std::string_view bytes) {
    return reinterpret_cast<const unsigned char*>(bytes.data());
}
inline unsigned char* Unsigned(std::string& bytes) { return reinterpret_cast<unsigned char*>(bytes.data()); }

}  // namespace Ashvane::Engine::Codec
