#pragma once

#include <string>
#include <vector>

#include "engine/scene/Layers.h"

namespace Ashvane::Engine {

// What the project file says about who can walk where.
struct NavigationSettings {
    struct Agent {  // one kind of body; it gets a mesh of its own
        std::string Name;
        float Radius = 0.5f, Height = 2;
        float StepHeight = 0.3f;  // it climbs what is no higher
    };

    std::vector<std::string> Areas;  // 16 at most; what is "Not Walkable" gets no mesh
    std::vector<Agent> Agents;
    Engine::Layers Layers;  // whose solid colliders are floors and obstacles
};

}  // namespace Ashvane::Engine
