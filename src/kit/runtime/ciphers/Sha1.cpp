/*
 * Turns the raw digest of a text into printable characters. The two forms differ, so compare only
 * digests of the same form.
 */
#include "kit/runtime/ciphers/Sha1.h"

#include "engine/codec/Base64.h"
#include "engine/codec/Digests.h"

namespace Halvexkit {

std::string Sha1::Hash(std::string_view text) { return Engine::Codec::ToBase64(Engine::Codec::Sha1(text)); }

std::string Sha1::HashEx(std::string_view text) { return Engine::Codec::Hex(Engine::Codec::Sha1(text)); }

}  // namespace Halvexkit
