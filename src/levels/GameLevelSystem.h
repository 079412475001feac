#pragma once

#include "core/systems/SystemBase.h"
#include "data/LevelReward.h"
#include "engine/base/Ref.h"
#include "engine/scene/Fwd.h"
#include "levels/GameLevelRoom.h"
#include "ui/GameEvents.h"

namespace Ashvane {

enum class LevelRoomLoadMode { Common, ArchiveRestore, Gm };
enum class HomeBackMode { Normal, Reborn, LevelCompleted };  // why the hero comes back to the hub

struct LevelLoadData {
    int LevelId = 0;     // the room's row
    LevelReward Reward;  // what it will give
    Tables::EntranceDir EntranceDir{};
};

// Leads the run from room to room.
class GameLevelSystem : public SystemBase {
public:
    int CurChapterID = 0;
    int CurGameLevelID = 0;  // the row of the room
    Engine::Ref<GameLevelRoom> CurrentRoom;
    LevelRoomLoadMode CurLevelLoadMode = LevelRoomLoadMode::Common;
    Ashvane::HomeBackMode HomeBackMode = Ashvane::HomeBackMode::Normal;

    void LoadInitialLevel(Ashvane::HomeBackMode mode);  // the hub
    void LoadLevel(const LevelLoadData& levelLoadData);
    void LoadLevelByArchive();  // where the saved run stands

protected:
    void Start() override;

private:
    void OnRoomSceneLoaded(int levelId, Engine::Scene& loadedScene);
    void OnPlayerLoadIntoRoom();
    void OnLevelLoadCompleted(const GameEvent::LevelLoadCompleted&);

    LevelLoadData m_TargetLevelLoadData;
};

}  // namespace Ashvane
