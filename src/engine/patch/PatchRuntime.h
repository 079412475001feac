#pragma once

#include <string>
#include <string_view>

namespace Ashvane::Engine {

// Accepts patches that were made for this very build and signed with the key that belongs to `publicKey`.
class PatchRuntime {
public:
    explicit PatchRuntime(std::string publicKey) : m_PublicKey(std::move(publicKey)) {}  // 32 bytes; none: no patches

    // Replaces all functions that the patch names, for as long as the process lives, or throws and replaces none.
    // No other thread may run the game's code meanwhile.
    void Load(std::string_view patch) const;

private:
    std::string m_PublicKey;
};

}  // namespace Ashvane::Engine
