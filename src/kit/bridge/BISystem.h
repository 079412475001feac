#pragma once

#include "core/systems/SystemBase.h"

namespace Ashvane {

enum class GameEventType { FirstKill = 16, FirstDeath = 33 };

// Sends the game's own analytics events.
class BISystem : public SystemBase {
public:
    void SendGameEvent(GameEventType type, unsigned data = 0) {}
};

}  // namespace Ashvane
