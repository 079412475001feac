#pragma once

#include "engine/base/Maths.h"

namespace Ashvane::Engine {

// A point on a navigation mesh. Its height is that of the floor collider below: the mesh itself lies up to a cell
// above.
struct NavSpot {
    unsigned Polygon = 0;
    Vector3 Position;
};

}  // namespace Ashvane::Engine
