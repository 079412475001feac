#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace Ashvane::Engine::Codec {

std::string RandomBytes(std::size_t count);  // fit for keys and start vectors; not the game's draws
std::string NewGuid();                       // "0f8fad5b-d9cb-469f-a165-70867728950e"
void Wipe(std::string& secret);              // empties it and leaves nothing in its memory

bool SignedWithEd25519(std::string_view data, std::string_view signature, std::string_view publicKey);

}  // namespace Ashvane::Engine::Codec
