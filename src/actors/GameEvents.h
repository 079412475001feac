#pragma once

#include <string>

#include "core/events/EventDispatcher.h"

// What this folder raises for the whole game to hear.
namespace Ashvane::GameEvent {

struct BossBloodActiveEvent {  // a boss: shows the health bar with its name, or hides it
    bool Active = false;
    std::string Name;
};
struct BossBloodUpdateEvent {
    float Percent = 0;  // 0 to 1
};

}  // namespace Ashvane::GameEvent
