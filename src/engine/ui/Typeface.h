#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Maths.h"

namespace Ashvane::Engine {

// The one typeface of the game, with Latin and Chinese letters. Measures are parts of the letters' size, so a text is
// as wide at every size and without a window.
class Typeface {
public:
    struct Glyph {
        unsigned Shape = 0;    // its number in the typeface
        std::size_t Byte = 0;  // where its character begins in the text
        float Advance = 0;     // to the next one
        Vector2 Offset;        // of the drawn shape
    };
    struct Bitmap {
        int Left = 0, Top = 0;  // pixels from the pen to its left edge, and up to its upper one
        int Width = 0, Height = 0;
        std::vector<unsigned char> Cover;  // row by row from the top; 255 is covered
    };

    Typeface();
    ~Typeface();
    static std::string File();  // where it is installed; empty when it isn't

    float Ascent() const { return m_Ascent; }  // from the baseline to the line's top
    float LineHeight() const { return m_LineHeight; }
    std::vector<Glyph> Set(std::string_view line) const;

    // The pen stands `shift` of a pixel right of the pixels' edge.
    Bitmap Draw(unsigned shape, float pixels, float shift, bool bold) const;

private:
    struct Library;

    std::unique_ptr<Library> m_Library;  // none: no letters at all, which has been said
    float m_Ascent = 0.9f, m_LineHeight = 1.2f;
};

}  // namespace Ashvane::Engine
