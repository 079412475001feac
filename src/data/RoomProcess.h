#pragma once

#include "data/rows/Enumerations.h"

namespace Ashvane {

// What happens in a room. tools/rooms/checks.py and tools/balance/run.py repeat the parts of it that they need.
struct RoomProcess {
    int RewardNum = 0;                 // rewards that must be taken before the exits open
    bool CanGenerateMonster = false;   // the room has a fight
    bool GenMonsterWhenEnter = false;  // the fight begins when the hero enters
    bool RewardGenWhenInit = false;    // the reward lies there from the start
};

constexpr RoomProcess RoomProcessOf(Tables::LevelType levelType) {
    using Tables::LevelType;
    switch (levelType) {
        case LevelType::Transition:
        case LevelType::Encounter:
        case LevelType::Boss:
            return {1, true, true, false};
        case LevelType::Rewards:
            return {1, false, false, true};
        case LevelType::Recover:
            return {2, false, false, true};
        case LevelType::Challenge:
            return {1, true, false, true};
        default:
            return {};
    }
}

}  // namespace Ashvane
