#pragma once

#include "core/events/EventDispatcher.h"
#include "levels/Fwd.h"

// What this folder raises for the whole game to hear.
namespace Ashvane::GameEvent {

// The fight of a room.
struct EncounterBattleBegin {};
struct EncounterBattleEnd {};
struct LevelCompleted {
    GameLevelRoom* LevelRoom = nullptr;
};

}  // namespace Ashvane::GameEvent
