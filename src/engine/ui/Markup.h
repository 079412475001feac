#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Maths.h"

namespace Ashvane::Engine {

// A text without its tags. Known tags are <color=#RRGGBB>, <color=#RRGGBBAA> and </color>; everything else is text.
struct PlainText {
    struct Stretch {
        std::size_t Begin;  // index of its first byte; it ends where the next one begins
        std::optional<Color> Tint;
    };

    std::string Letters;
    std::vector<Stretch> Colors;
};

PlainText ReadMarkup(std::string_view marked);

}  // namespace Ashvane::Engine
