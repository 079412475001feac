#pragma once

#include "engine/base/Maths.h"

namespace Ashvane::Engine {

// Who asks: what kind of body, and the areas it may walk on.
struct NavFilter {
    int AgentType = 0;  // one that doesn't exist uses the first mesh
    int AreaMask = -1;
};

// A straight way along the surface. The distance is measured over the ground, from where it was asked to begin.
struct NavRay {
    bool Stopped = false;  // by an edge, before its end
    Vector3 Position;
    float Distance = 0;
    bool Began = true;  // false: there is no surface to begin on, so it stopped where it is
};

}  // namespace Ashvane::Engine
