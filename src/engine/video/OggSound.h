#pragma once

#include <span>
#include <string>
#include <string_view>

namespace Ashvane::Engine {

// Makes an .ogg file from the Vorbis packets of a film. Empty when the headers are malformed.
std::string MakeOggSound(std::string_view headers, std::span<const std::string_view> packets);

}  // namespace Ashvane::Engine
