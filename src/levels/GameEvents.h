#pragma once

#include "core/events/EventDispatcher.h"
#include "levels/Fwd.h"

// Events of this folder for the whole game.
namespace Ashvane::GameEvent {

// Start and end of a room's fight.
struct EncounterBattleBegin {};
struct EncounterBattleEnd {};
struct LevelCompleted {
    GameLevelRoom* LevelRoom = nullptr;
};

}  // namespace Ashvane::GameEvent
