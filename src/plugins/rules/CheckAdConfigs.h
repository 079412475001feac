#pragma once

#include "engine/data/Fwd.h"
#include "plugins/Fwd.h"

namespace Halvexkit {

// Whether the built-in documents let the game show its films: to every segment of players, at each of its places.
void CheckAdConfigs(Engine::Faults& faults);

}  // namespace Halvexkit
