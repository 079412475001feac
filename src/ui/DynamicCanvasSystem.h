#pragma once

#include "core/systems/SystemBase.h"

namespace Ashvane {

// Holds the canvas on which health bars and numbers follow the world.
class DynamicCanvasSystem : public SystemBase {};

}  // namespace Ashvane
