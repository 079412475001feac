#pragma once

#include "actors/Fwd.h"
#include "core/events/EventDispatcher.h"

// What this folder raises for the whole game to hear.
namespace Ashvane::GameEvent {

struct MonsterDeadBegin {
    MonsterActor* Monster = nullptr;
};
struct MonsterDeadEnd {
    MonsterActor* Monster = nullptr;
};

}  // namespace Ashvane::GameEvent
