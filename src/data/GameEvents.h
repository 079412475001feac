#pragma once

#include "core/events/EventDispatcher.h"
#include "data/Fwd.h"

// What this folder raises for the whole game to hear.
namespace Ashvane::GameEvent {

struct RoleLevelUp {  // rewards of the new level included
    Ashvane::RoleInformation* RoleInformation = nullptr;
};

}  // namespace Ashvane::GameEvent
