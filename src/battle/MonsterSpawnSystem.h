#pragma once

#include "core/systems/SystemBase.h"

namespace Ashvane {

// Brings monsters into the room and counts their deaths.
class MonsterSpawnSystem : public SystemBase {};

}  // namespace Ashvane
