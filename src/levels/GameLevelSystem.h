#pragma once

#include "core/systems/SystemBase.h"

namespace Ashvane {

// Leads the run from room to room.
class GameLevelSystem : public SystemBase {};

}  // namespace Ashvane
