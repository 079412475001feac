#pragma once

#include <vector>

#include "engine/scene/Layers.h"

namespace Ashvane::Engine {

// The physics settings of the project file. By default every solid collider stops every character controller.
struct PhysicsSettings {
    struct Passage {
        // Character controllers on the layers Movers pass through solid colliders on the layers Through.
        Layers Movers, Through;
    };
    std::vector<Passage> Passages;
};

}  // namespace Ashvane::Engine
