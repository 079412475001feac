#pragma once

#include <array>
#include <string>

#include "battle/InputStages.h"
#include "core/events/EventDispatcher.h"
#include "levels/Fwd.h"

// What this folder raises for the whole game to hear.
namespace Ashvane::GameEvent {

struct InputStageChanged {  // an object that the hero can use
    InputStage Stage = InputStage::None;
    bool HasExtraEvent = false;  // it can be used in a second way
    Ashvane::InteractiveType InteractiveType = Ashvane::InteractiveType::Common;
    std::array<std::string, 2> Tips;  // of both ways
};
struct RecoverInputStage {};  // he has left it

// The fight of a room.
struct EncounterBattleBegin {};
struct EncounterBattleEnd {};
struct LevelCompleted {
    GameLevelRoom* LevelRoom = nullptr;
};

}  // namespace Ashvane::GameEvent
