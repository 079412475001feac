#pragma once

#include <optional>

#include "actors/Fwd.h"
#include "core/systems/SystemBase.h"
#include "data/LevelReward.h"
#include "engine/base/Ref.h"
#include "engine/scene/Fwd.h"
#include "levels/GameLevelRewardGenerator.h"
#include "levels/GameLevelRoom.h"
#include "ui/GameEvents.h"

namespace Ashvane {

// Gm: a jump from the developers' panel; rooms aren't counted and nothing is saved.
enum class LevelRoomLoadMode { Common, ArchiveRestore, Gm };
enum class HomeBackMode { Normal, Reborn, LevelCompleted };  // the reason for entering the hub

struct LevelLoadData {
    int LevelId = 0;     // id of the room's row
    LevelReward Reward;  // the room's reward
    Tables::EntranceDir EntranceDir{};
};

// Leads the run from room to room. A run begins in the hub of the first chapter and ends there, after a death or a
// boss.
class GameLevelSystem : public SystemBase {
public:
    int CurChapterID = 0;
    int CurLevelIndex = 0;   // index of the room in its chapter, from 1; 0 in the hub
    int CurGameLevelID = 0;  // id of the room's row
    Engine::Ref<GameLevelRoom> CurrentRoom;
    LevelRoomLoadMode CurLevelLoadMode = LevelRoomLoadMode::Common;
    Ashvane::HomeBackMode HomeBackMode = Ashvane::HomeBackMode::Normal;

    GameLevelRewardGenerator& RewardGenerator() {
        return m_RewardGenerator ? *m_RewardGenerator : m_RewardGenerator.emplace();
    }
    static bool IsStyleChoiceDue();  // the choice hasn't been made yet, and Artemis is locked
    bool IsFirstChapter() const { return CurChapterID == m_FirstChapterID; }

    // These return false, and change nothing, when another change of rooms is running or the room doesn't exist.
    bool LoadInitialLevel(Ashvane::HomeBackMode mode);  // enters the hub; the current run is over
    bool LoadLevel(const LevelLoadData& levelLoadData);
    bool LoadLevelByArchive();  // continues the saved run; enters the hub when it can't go on
    bool LoadLevelByGm(int levelId);

    void OnLevelCompleted(Tables::LevelType levelType);  // counts a passed room
    void OnAllLevelPassed();                             // the last room of the game was passed
    void OnLevelFailure(int lethalMonsterID) { LoadInitialLevel(Ashvane::HomeBackMode::Reborn); }

    // The walk from one room into the next. Between these two calls the hero can't be hurt.
    void BeginPassage();
    void EndPassage();

protected:
    void Start() override;

private:
    void Reset();
    void SaveLostRun() const;
    bool BeginAnew();
    bool GoOnTo(const LevelLoadData& data, LevelRoomLoadMode mode);
    void OnRoomSceneLoaded(int levelId, Engine::Scene& loadedScene);
    LevelInitialData InitialData(const Tables::LevelRoom& room) const;
    void OnPlayerLoadIntoRoom();
    void RestoreWishes(PlayerActor& hero) const;
    void OnLevelLoadCompleted(const GameEvent::LevelLoadCompleted&);
    bool CanGoOnFromHere() const;
    void CheckLevelEnterDrama();
    void OfferStyleChoice() const;
    void TellWhenProgressIsntSaved();

    std::optional<GameLevelRewardGenerator> m_RewardGenerator;
    LevelLoadData m_TargetLevelLoadData;
    int m_FirstChapterID = 0;
    Engine::Ref<PlayerActor> m_HeroInPassage;  // none while the hero can be hurt
};

GameLevelRoom* CurrentRoom();  // nullptr while no room is loaded

}  // namespace Ashvane
