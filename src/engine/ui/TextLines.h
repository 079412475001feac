#pragma once

#include <limits>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/base/Maths.h"

namespace Ashvane::Engine {

// A text set in lines. All measures are parts of the letters' size.
struct TextLines {
    static constexpr float NoWrap = std::numeric_limits<float>::infinity();

    struct Shape {
        unsigned Number;  // in the typeface
        Vector2 Offset;   // from the line's begin, on its baseline
        std::optional<Color> Tint;
        std::size_t Byte;  // of the text without its marks, at which it begins
    };
    struct Line {
        std::size_t First = 0, End = 0;  // shapes
        float Width = 0;                 // without blanks at its end
    };

    std::vector<Shape> Shapes;
    std::vector<Line> Lines;  // an empty text has one, without shapes

    float Width() const;  // of the longest line
};

// Lines end at a line end in the text, and where words or Chinese letters allow it before they get longer than `wrap`;
// a word that is too long is cut.
TextLines SetInLines(std::string_view text, bool rich, float wrap);

}  // namespace Ashvane::Engine
