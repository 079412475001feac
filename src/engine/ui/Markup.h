#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Maths.h"

namespace Ashvane::Engine {

// A text without its marks. Those known are <color=#RRGGBB>, <color=#RRGGBBAA> and </color>; all else is text.
struct PlainText {
    struct Stretch {
        std::size_t Begin;  // byte; it reaches to the next one
        std::optional<Color> Tint;
    };

    std::string Letters;
    std::vector<Stretch> Colors;
};

PlainText ReadMarkup(std::string_view marked);

}  // namespace Ashvane::Engine
