#pragma once

#include "core/systems/SystemBase.h"
#include "engine/base/Ref.h"
#include "levels/GameLevelRoom.h"

namespace Ashvane {

enum class LevelRoomLoadMode { Common, ArchiveRestore, Gm };

// Leads the run from room to room.
class GameLevelSystem : public SystemBase {
public:
    int CurChapterID = 0;
    int CurGameLevelID = 0;  // the row of the room
    Engine::Ref<GameLevelRoom> CurrentRoom;
    LevelRoomLoadMode CurLevelLoadMode = LevelRoomLoadMode::Common;
};

}  // namespace Ashvane
