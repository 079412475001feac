#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Ashvane::Engine {

// A patch as it is shipped: format value (4 bytes, low one first), the id of the build that it is for (20 bytes), the
// signature of everything else (64 bytes), and the shared object.
struct PatchFile {
    static constexpr std::uint32_t OurFormat = 1;

    std::string_view BuildId, Signature, SharedObject;
    std::string Signed;  // what the signature is about

    explicit PatchFile(std::string_view bytes);  // throws when it is none of our format
};

std::string OwnBuildId();  // of the running program; empty when it was linked without

}  // namespace Ashvane::Engine
