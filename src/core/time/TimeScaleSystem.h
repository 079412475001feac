#pragma once

#include "core/systems/SystemBase.h"

namespace Ashvane {

// Owns the time scale of the game's effects.
class TimeScaleSystem : public SystemBase {};

}  // namespace Ashvane
