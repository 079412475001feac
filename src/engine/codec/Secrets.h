#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace Ashvane::Engine::Codec {

// Cryptographically secure: for keys and initialization vectors. The game's draws use Random.
std::string RandomBytes(std::size_t count);
std::string NewGuid();           // "0f8fad5b-d9cb-469f-a165-70867728950e"
void Wipe(std::string& secret);  // overwrites the memory, then empties the string

bool SignedWithEd25519(std::string_view data, std::string_view signature, std::string_view publicKey);

}  // namespace Ashvane::Engine::Codec
