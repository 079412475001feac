#pragma once

#include "core/systems/SystemBase.h"

namespace Ashvane {

// Knows which object the hero can use right now.
class InteractiveObjectSystem : public SystemBase {
public:
    void HandleInteractive() {}       // the player uses it ...
    void HandleExtraInteractive() {}  // ... or in its second way
};

}  // namespace Ashvane
