#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/render/Pixels.h"

namespace Ashvane::Engine {

struct PngSize {
    int Width = 0, Height = 0;
};

// Finds the size of a PNG without decoding it. nullopt when the file is damaged or the picture too large; `mistake`
// then says why.
std::optional<PngSize> CheckPng(std::string_view file, std::string& mistake);
// False when the PNG is faulty; `mistake` then says why.
[[nodiscard]] bool ReadPng(std::string_view file, Pixels& into, std::string& mistake);
std::string WritePng(const Pixels& picture);

}  // namespace Ashvane::Engine
