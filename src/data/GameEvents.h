#pragma once

#include "core/events/EventDispatcher.h"
#include "data/Fwd.h"

// Events that this folder raises for the whole game.
namespace Ashvane::GameEvent {

struct RoleLevelUp {  // the role's values include the rewards of the new level
    Ashvane::RoleInformation* RoleInformation = nullptr;
};

}  // namespace Ashvane::GameEvent
