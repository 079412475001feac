#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/data/Fwd.h"

namespace Ashvane::Engine {

// The one typeface of the game, with Latin and Chinese letters. Measures are relative to the text's size, so the layout
// is the same at every size and without a window.
class Typeface {
public:
    struct Glyph {
        unsigned Shape = 0;    // glyph number in the typeface
        std::size_t Byte = 0;  // where its character begins in the text
        float Advance = 0;     // distance to the next glyph
        Vector2 Offset;        // offset of the drawn shape
    };
    struct Bitmap {
        int Left = 0, Top = 0;  // pixels from the pen to the bitmap's left edge, and up to its top edge
        int Width = 0, Height = 0;
        std::vector<unsigned char> Cover;  // coverage, row by row from the top; 255 is full
    };

    Typeface();
    ~Typeface();
    static std::string File();  // path of the installed font file; "" when there is none

    float Ascent() const { return m_Ascent; }  // from the baseline to the top of the line
    float LineHeight() const { return m_LineHeight; }
    std::vector<Glyph> Set(std::string_view line) const;
    // Adds a fault when the typeface lacks a letter of the text, which stands at `where`.
    void CheckLetters(std::string_view text, std::string_view where, Faults& faults) const;

    // Draws a glyph `pixels` high. `shift`: horizontal offset of the pen, from 0 to 1 pixel.
    Bitmap Draw(unsigned shape, float pixels, float shift, bool bold) const;

private:
    struct Library;

    std::unique_ptr<Library> m_Library;  // nullptr when no font was found, which was logged; texts are then invisible
    float m_Ascent = 0.9f, m_LineHeight = 1.2f;
};

}  // namespace Ashvane::Engine
