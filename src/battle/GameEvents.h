#pragma once

#include "actors/Fwd.h"
#include "core/events/EventDispatcher.h"

// Global events that this folder raises.
namespace Ashvane::GameEvent {

struct MonsterDeadBegin {
    MonsterActor* Monster = nullptr;
};
struct MonsterDeadEnd {
    MonsterActor* Monster = nullptr;
};

}  // namespace Ashvane::GameEvent
