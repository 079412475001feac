#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Ashvane::Engine {

// A patch file: the format's number (4 bytes, little endian), the id of the build that it is for (20 bytes), the
// signature of everything else (64 bytes), and the shared object.
struct PatchFile {
    static constexpr std::uint32_t OurFormat = 1;

    std::string_view BuildId, Signature, SharedObject;
    std::string Signed;  // the bytes that the signature covers

    explicit PatchFile(std::string_view bytes);  // throws when the format is unknown
};

std::string OwnBuildId();  // build id of the running program; "" when it was linked without one

}  // namespace Ashvane::Engine
