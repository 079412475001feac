#pragma once

#include <span>
#include <string>
#include <string_view>

namespace Ashvane::Engine {

// A Vorbis sound as a sound file, out of the packets of a film. Empty when its headers are broken.
std::string MakeOggSound(std::string_view headers, std::span<const std::string_view> packets);

}  // namespace Ashvane::Engine
