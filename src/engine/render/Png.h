#pragma once

#include <string>
#include <string_view>

#include "engine/render/Pixels.h"

namespace Ashvane::Engine {

// False, with what is wrong, when the bytes are no sound PNG.
[[nodiscard]] bool ReadPng(std::string_view file, Pixels& into, std::string& mistake);
std::string WritePng(const Pixels& picture);

}  // namespace Ashvane::Engine
