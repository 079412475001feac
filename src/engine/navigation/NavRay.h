#pragma once

#include "engine/base/Maths.h"

namespace Ashvane::Engine {

// The agent type of a query, and the areas that it may walk on.
struct NavFilter {
    int AgentType = 0;  // an unknown type uses the first mesh
    int AreaMask = -1;
};

// Result of a ray along the surface. The distance is horizontal, from the requested start.
struct NavRay {
    bool Stopped = false;  // an edge of the mesh stopped it before its end
    Vector3 Position;
    float Distance = 0;
    bool Began = true;  // false: the start is off the mesh, so the ray didn't move
};

}  // namespace Ashvane::Engine
