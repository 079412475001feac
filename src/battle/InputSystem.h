#pragma once

#include "core/systems/SystemBase.h"

namespace Ashvane {

// Turns touches and keys into what the hero shall do.
class InputSystem : public SystemBase {};

}  // namespace Ashvane
