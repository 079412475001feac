#pragma once

#include <string>
#include <vector>

#include "engine/render/Pixels.h"

namespace Ashvane::Engine {

// A contact sheet: pictures of several frames, row by row, each with its frame's number.
class Film {
public:
    void Add(int frame, const Pixels& picture);  // all pictures must have the same size
    Pixels Sheet() const;                        // four pictures in a row

private:
    struct Still {
        int Frame;
        Pixels Picture;
    };
    std::vector<Still> m_Stills;
};

}  // namespace Ashvane::Engine
