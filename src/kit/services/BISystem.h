#pragma once

#include "core/systems/SystemBase.h"

namespace Ashvane {

// Sends the game's own analytics events.
class BISystem : public SystemBase {};

}  // namespace Ashvane
