#pragma once

#include "core/systems/SystemBase.h"

namespace Ashvane {

// Knows which object the hero can use right now.
class InteractiveObjectSystem : public SystemBase {};

}  // namespace Ashvane
