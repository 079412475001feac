#pragma once

#include <deque>
#include <optional>
#include <set>
#include <span>
#include <vector>

#include "battle/GameEvents.h"
#include "data/LevelReward.h"
#include "data/rows/LevelRoom.h"
#include "engine/base/Ref.h"
#include "engine/loop/Routine.h"
#include "engine/scene/Component.h"
#include "levels/Fwd.h"
#include "levels/GameEvents.h"
#include "levels/RewardGenPoint.h"
#include "levels/RoomStartPoint.h"
#include "levels/run/MonsterGenWave.h"

namespace Halvexkit::Network::API::Protocol {
class BiEventAshvane_LevelInfo;
}

namespace Ashvane {

// The data for setting up a room once its scene is loaded.
struct LevelInitialData {
    const Tables::LevelRoom* RoomData = nullptr;
    LevelReward RoomReward;
    Tables::EntranceDir EntranceDir{};
    // Of the rooms behind the exits; -1 in the last room of the game.
    int FollowUpChapterId = 0, FollowUpLevelIndex = 0;
};

// Runs the room that the hero is in: first the waves of monsters, then the reward, then the exits. A component on the
// scene's "@Gameplay" object.
class GameLevelRoom : public Engine::Component {
public:
    const Tables::LevelRoom* LevelData = nullptr;
    bool IsCompleted = false;
    int FollowUpChapterID = 0, FollowUpLevelIndex = 0;
    Engine::Ref<RoomStartPoint> StartPoint;  // where the hero enters; none when that isn't known
    std::vector<Engine::Ref<GameLevelEntrance>> FollowUpLevelEntrances;  // the exits
    std::vector<Tables::GodType> GeneratedGods;                          // gods whose stones the exits show
    // Ids of the wishes that were offered and chosen here; each once.
    std::vector<int> GeneratedAbilities, ChosenAbilities;
    std::set<int> NoDramaMonsters;   // ids of monsters that may not start a drama any more
    int MonsterDramaRemainTime = 1;  // how many monsters may still start a drama

    // Sets up the room. Returns false and logs why when the scene lacks required objects.
    bool InitData(const LevelInitialData& data);
    virtual void OnPlayerLoadIntoRoom();  // called once the hero has been placed
    void RecordWishChoice(std::span<const int> offered, int chosen);
    void OnRoomRewardAcquired();                           // called by the reward that was taken
    void NoteGodsOnOffer();                                // call it after the reward behind an exit has changed
    virtual void OnRoomChanged();                          // the hero leaves before the fight is won
    virtual void ResetData();                              // stops the room's routines and listeners
    virtual void StartGenerateMonster(bool haveInterval);  // starts the fight

    bool IsInBattleStatus() const;
    bool LeadsOn() const;  // whether the run can go on: through an exit, or because it ends here
    bool IsRewardAcquired() const { return m_TotalRewardNum == m_AcquiredRewardNum; }
    // For analytics: the difficulty score of the waves, or the id of the row that lists them.
    int DifficultyCount() const {
        return m_MonsterGenData.TemplateData != nullptr ? m_MonsterGenData.TemplateData->ID
                                                        : int(m_MonsterGenData.TotalDifficultyScore);
    }
    const LevelReward& LevelRewardData() const { return m_LevelRewardData; }

    // Analytics events.
    void SendDataWhenLeave(const LevelReward& reward) const;
    void SendDataWhenPlayerDie() const;
    void SendDataWhenFailed() const;

protected:
    virtual void OnLevelCompleted();
    virtual void OnRoomScanCompleted(Engine::Vector3 genPoint);
    virtual void LoadMonsterGenType();
    virtual void SetAlgorithmData();
    virtual void GenerateWave(bool haveInterval);
    void LoadAlgorithmMonsterPool();

    void SetEntrancesValid();
    void LightExits();
    void SaveArchive();
    Engine::Vector3 GetRewardGenPos(bool findPoint) const;
    void RemoveMonsters();
    void OnDestroy() override { ResetData(); }

    MonsterGenData m_MonsterGenData;
    bool m_IsEnding = false;  // the last monster has died; `OnLevelCompleted` follows
    int m_TotalRewardNum = 0, m_AcquiredRewardNum = 0;
    std::vector<Engine::Ref<RewardGenPoint>> m_RewardGenPoints;

private:
    // Set-up
    bool InitSceneGamePlayData(Tables::EntranceDir entranceDir);
    void InitRewardData(const LevelReward& reward);
    void RestoreDroppedRewards();
    void NoteGodsInRoom();                    // of the stones that lie there from the start
    void NoteGod(const LevelReward& reward);  // only stones have a god
    void ReturnToNearestStartPoint();
    void SetFollowUpLevelEntrances();
    void ConnectExits();  // draws the room behind each exit
    void GenerateReward(Engine::Vector3 genPoint);

    // Waves
    void SetTemplateData();
    void GenerateMonsterByTemplate(bool haveInterval);
    void GenerateMonsterByAlgorithm(bool haveInterval);
    void GenerateAlgorithmWave(bool hasElites, bool haveInterval);
    void GenerateAlgorithmWaveMonster(const Tables::Monster& monster, bool isElite, int slice, bool onlyOne,
                                      bool haveInterval);
    void Produce(int monsterID, bool isElite, bool haveInterval);
    bool GenerateMonster(int monsterID, bool isElite, bool isReplenish);
    Engine::Routine HandleMonsterGen();
    void OnMonsterKilled(const GameEvent::MonsterDeadBegin& e);
    void GoOnWhenWaveIsOver();
    void CompleteWhenCleared();

    // Analytics
    Halvexkit::Network::API::Protocol::BiEventAshvane_LevelInfo LevelInfo(int levelEventType) const;
    void AddLostHealth(Halvexkit::Network::API::Protocol::BiEventAshvane_LevelInfo& info) const;
    void SendDataWhenEnterRoom();
    void SendDataWhenRoomSuccess() const;
    void SendDataWhenComplete() const;

    LevelReward m_LevelRewardData;
    std::optional<Tables::PropCategory> m_FollowUpRoomRewardPropCategory;
    std::vector<DropReward> m_DropRewards;
    bool m_IsRemarkDue = false;  // the hero's words on the won fight follow the choice, which would cover them

    bool m_IsMonsterGenStarted = false, m_IsMonsterCleared = false;
    int m_FirstWaveMonsterNum = 0;  // monsters of the first wave that came through the queue
    int m_GeneratedMonsterNum = 0;
    std::vector<int> m_GeneratedMonster;  // ids of the monsters, in the order of their first appearance
    std::deque<MonsterGen> m_MonsterQueue;

    int m_ReliveTimeWhenEnterRoom = 0;
};

}  // namespace Ashvane
