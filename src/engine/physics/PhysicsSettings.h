#pragma once

#include <vector>

#include "engine/scene/Layers.h"

namespace Ashvane::Engine {

// What the project file says about bodies. By default every solid collider stops every character controller.
struct PhysicsSettings {
    struct Passage {
        Layers Movers, Through;  // character controllers on the one pass through solid colliders on the other
    };
    std::vector<Passage> Passages;
};

}  // namespace Ashvane::Engine
