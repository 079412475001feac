#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/render/Pixels.h"

namespace Ashvane::Engine {

// Rendered letters on a few textures, for drawing text.
class GlyphAtlas {
public:
    struct Glyph {
        const Pixels* Page = nullptr;  // nullptr for letters without a shape, such as a blank
        Rect Texels;                   // as fractions of the page, from its upper left corner
        float Left = 0, Bottom = 0;    // pixels from the pen to the letter's lower left corner
        float Width = 0, Height = 0;
    };

    static constexpr int Shifts = 4;  // number of horizontal subpixel positions

    const Glyph& Find(unsigned shape, float pixels, int shift, bool bold);
    // Call before each picture. Clears the atlas when it is full, which invalidates all glyphs found before.
    void BeginPicture();

private:
    struct Row {  // a row of letters of similar height
        int Top = 0, Height = 0, Filled = 0;
    };
    struct Page {
        Pixels Picture;
        std::vector<Row> Rows;
    };

    struct Spot {
        Page* On;
        std::size_t X;
        int Y;
    };
    Spot MakeRoom(int width, int height);
    static Row* FindRow(Page& page, int width, int height);

    std::unordered_map<std::uint64_t, Glyph> m_Letters;
    std::vector<std::unique_ptr<Page>> m_Pages;
};

}  // namespace Ashvane::Engine
