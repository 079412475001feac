#pragma once

#include <string>
#include <string_view>

namespace Ashvane::Engine {

// Loads patches that were made for exactly this build and whose signature matches `publicKey` (Ed25519).
class PatchRuntime {
public:
    // 32 bytes; "" refuses all patches
    explicit PatchRuntime(std::string publicKey) : m_PublicKey(std::move(publicKey)) {}

    // Replaces all functions that the patch changes until the process ends, or throws and replaces none. No other
    // thread may run the game's code meanwhile.
    void Load(std::string_view patch) const;

private:
    std::string m_PublicKey;
};

}  // namespace Ashvane::Engine
