#pragma once

#include "core/systems/SystemBase.h"

namespace Ashvane {

// Keeps the rules of the run: rooms, waves, rewards.
class GameDataHandleSystem : public SystemBase {};

}  // namespace Ashvane
