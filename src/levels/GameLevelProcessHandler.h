#pragma once

#include "data/rows/Enumerations.h"
#include "data/rows/Prop.h"
#include "engine/scene/Fwd.h"
#include "levels/Fwd.h"

namespace Ashvane {

// What each type of room is like.
class GameLevelProcessHandler {
public:
    static GameLevelRoom& AddRoomScriptByType(Engine::SceneObject& root, Tables::LevelType levelType);

    static int GetRoomRewardNum(Tables::LevelType levelType);            // to be taken before the exits open
    static bool IsRoomCanGenerateMonster(Tables::LevelType levelType);   // there is a fight
    static bool IsGenMonsterWhenEnterRoom(Tables::LevelType levelType);  // it begins by itself
    static bool IsRewardGenWhenRoomInit(Tables::LevelType levelType);    // its reward lies there from the start
    static bool IsRewardRepeatable(const Tables::Prop& reward);          // several exits may promise it
};

}  // namespace Ashvane
