#pragma once

#include "data/rows/Enumerations.h"
#include "data/rows/Prop.h"
#include "engine/scene/Fwd.h"
#include "levels/Fwd.h"

namespace Ashvane {

// The rules for each type of room, from the table in data/RoomProcess.h.
class GameLevelProcessHandler {
public:
    static GameLevelRoom& AddRoomScriptByType(Engine::SceneObject& root, Tables::LevelType levelType);

    // Number of rewards that must be taken before the exits open.
    static int GetRoomRewardNum(Tables::LevelType levelType);
    static bool IsRoomCanGenerateMonster(Tables::LevelType levelType);   // the room has a fight
    static bool IsGenMonsterWhenEnterRoom(Tables::LevelType levelType);  // the fight begins when the hero enters
    static bool IsRewardGenWhenRoomInit(Tables::LevelType levelType);    // the reward lies there from the start
    static bool IsRewardRepeatable(const Tables::Prop& reward);          // several exits may lead to this reward
};

}  // namespace Ashvane
