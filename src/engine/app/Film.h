#pragma once

#include <string>
#include <vector>

#include "engine/render/Pixels.h"

namespace Ashvane::Engine {

// Several pictures of one movement on one sheet, row by row, each with its frame's number.
class Film {
public:
    void Add(int frame, const Pixels& picture);  // all of one size
    Pixels Sheet() const;                        // four in a row, each a quarter as wide as the sheet

private:
    struct Still {
        int Frame;
        Pixels Picture;
    };
    std::vector<Still> m_Stills;
};

}  // namespace Ashvane::Engine
