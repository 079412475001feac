#pragma once

#include "engine/data/Fwd.h"
#include "plugins/Fwd.h"

namespace Halvexkit {

// Checks that the built-in documents allow videos to all groups of players, at all places of the game.
void CheckAdConfigs(Engine::Faults& faults);

}  // namespace Halvexkit
