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

enum class LevelRoomLoadMode {
    Common,
    ArchiveRestore,
    Gm
};  // Gm: a developer jumps there; nothing counts, nothing is saved
enum class HomeBackMode { Normal, Reborn, LevelCompleted };  // why the hero comes back to the hub

struct LevelLoadData {
    int LevelId = 0;     // the room's row
    LevelReward Reward;  // what it will give
    Tables::EntranceDir EntranceDir{};
};

// Leads the run from room to room. It begins in the hub of the first chapter and ends there, after a death or a boss.
class GameLevelSystem : public SystemBase {
public:
    int CurChapterID = 0;
    int CurLevelIndex = 0;   // of the room in its chapter, from 1; 0 in the hub
    int CurGameLevelID = 0;  // the row of the room
    Engine::Ref<GameLevelRoom> CurrentRoom;
    LevelRoomLoadMode CurLevelLoadMode = LevelRoomLoadMode::Common;
    Ashvane::HomeBackMode HomeBackMode = Ashvane::HomeBackMode::Normal;

    GameLevelRewardGenerator& RewardGenerator() {
        return m_RewardGenerator ? *m_RewardGenerator : m_RewardGenerator.emplace();
    }
    static bool IsStyleChoiceDue();  // it wasn't made yet, and Artemis is locked
    bool IsFirstChapter() const { return CurChapterID == m_FirstChapterID; }

    // False: another change of rooms is on its way, or there is no such room. Nothing has changed then.
    bool LoadInitialLevel(Ashvane::HomeBackMode mode);  // the hub; the run that was is over
    bool LoadLevel(const LevelLoadData& levelLoadData);
    bool LoadLevelByArchive();  // where the saved run stands; the hub when it can't go on
    bool LoadLevelByGm(int levelId);

    void OnLevelCompleted(Tables::LevelType levelType);  // a room was passed
    void OnAllLevelPassed();                             // the last one
    void OnLevelFailure(int lethalMonsterID) { LoadInitialLevel(Ashvane::HomeBackMode::Reborn); }

    // Nothing hurts the hero on his way from one room into the next.
    void BeginPassage();
    void EndPassage();

protected:
    void Start() override;

private:
    void Reset();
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
    void OnSaveFailed();

    std::optional<GameLevelRewardGenerator> m_RewardGenerator;
    LevelLoadData m_TargetLevelLoadData;
    int m_FirstChapterID = 0;
    Engine::Ref<PlayerActor> m_HeroInPassage;  // none: he can be hurt
};

}  // namespace Ashvane
