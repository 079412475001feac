#pragma once

#include <string>

#include "core/events/EventDispatcher.h"

// Global events that this folder raises.
namespace Ashvane::GameEvent {

struct BossBloodActiveEvent {  // shows the health bar of a boss with its name, or hides it
    bool Active = false;
    std::string Name;
};
struct BossBloodUpdateEvent {
    float Percent = 0;  // 0 to 1
};

}  // namespace Ashvane::GameEvent
