#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/render/Pixels.h"

namespace Ashvane::Engine {

// Drawn letters, side by side on a few pages that texts are painted with.
class GlyphAtlas {
public:
    struct Glyph {
        const Pixels* Page = nullptr;  // none: nothing to see, such as a blank
        Rect Texels;                   // as parts of the page, from its top
        float Left = 0, Bottom = 0;    // pixels from the pen to its lower left corner
        float Width = 0, Height = 0;
    };

    static constexpr int Shifts = 4;  // a letter begins at one of so many places inside a pixel

    const Glyph& Find(unsigned shape, float pixels, int shift, bool bold);
    void BeginPicture();  // makes room when much has been drawn; letters found before count no more

private:
    struct Row {  // of letters that are about as high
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
