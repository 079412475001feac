#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/render/Pixels.h"

namespace Ashvane::Engine {

// Drawn letters, side by side on a few sheets that texts are painted with.
class LetterSheets {
public:
    struct Letter {
        const Pixels* Sheet = nullptr;  // none: nothing to see, such as a blank
        Rect Texels;                    // as parts of the sheet, from its top
        float Left = 0, Bottom = 0;     // pixels from the pen to its lower left corner
        float Width = 0, Height = 0;
    };

    static constexpr int Shifts = 4;  // a letter begins at one of so many places inside a pixel

    const Letter& Find(unsigned shape, float pixels, int shift);
    void BeginPicture();  // makes room when much has been drawn; letters found before count no more

private:
    struct Row {  // of letters that are about as high
        int Top = 0, Height = 0, Filled = 0;
    };
    struct Sheet {
        Pixels Picture;
        std::vector<Row> Rows;
    };

    struct Spot {
        Sheet* On;
        std::size_t X;
        int Y;
    };
    Spot MakeRoom(int width, int height);
    static Row* FindRow(Sheet& sheet, int width, int height);

    std::unordered_map<std::uint64_t, Letter> m_Letters;
    std::vector<std::unique_ptr<Sheet>> m_Sheets;
};

}  // namespace Ashvane::Engine
