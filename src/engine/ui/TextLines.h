#pragma once

#include <limits>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/base/Maths.h"

namespace Ashvane::Engine {

// A text laid out in lines. All measures are relative to the text's size.
struct TextLines {
    static constexpr float NoWrap = std::numeric_limits<float>::infinity();

    struct Shape {
        unsigned Number;  // glyph number in the typeface
        Vector2 Offset;   // from the beginning of the line's baseline
        std::optional<Color> Tint;
        std::size_t Byte;  // where it begins in the text without tags
    };
    struct Line {
        std::size_t First = 0, End = 0;  // range of its shapes
        float Width = 0;                 // without trailing blanks
    };

    std::vector<Shape> Shapes;
    std::vector<Line> Lines;  // an empty text has one line without shapes

    float Width() const;  // width of the longest line
};

// Breaks lines at line breaks of the text, and between words or Chinese characters before a line gets longer than
// `wrap`. A word that is longer than a line is split.
TextLines SetInLines(std::string_view text, bool rich, float wrap);

}  // namespace Ashvane::Engine
