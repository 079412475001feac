#pragma once

#include <string>
#include <string_view>

#include "engine/render/Pixels.h"

namespace Ashvane::Engine {

// False when the PNG is faulty; `mistake` then says why.
[[nodiscard]] bool ReadPng(std::string_view file, Pixels& into, std::string& mistake);
std::string WritePng(const Pixels& picture);

}  // namespace Ashvane::Engine
