#pragma once

#include <string>
#include <vector>

#include "engine/scene/Layers.h"

namespace Ashvane::Engine {

// The navigation settings of the project file.
struct NavigationSettings {
    struct Agent {  // one type of agent, with its own mesh
        std::string Name;
        float Radius = 0.5f, Height = 2;
        float StepHeight = 0.3f;  // the highest step that it climbs
    };

    std::vector<std::string> Areas;  // at most 16; "Not Walkable" gets no mesh
    std::vector<Agent> Agents;
    Engine::Layers Layers;  // layers whose solid colliders are floors and obstacles
};

}  // namespace Ashvane::Engine
