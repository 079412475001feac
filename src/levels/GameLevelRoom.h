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

// What a room is told when its scene stands.
struct LevelInitialData {
    const Tables::LevelRoom* RoomData = nullptr;
    LevelReward RoomReward;
    Tables::EntranceDir EntranceDir{};
    int FollowUpChapterId = 0, FollowUpLevelIndex = 0;  // of the rooms behind the exits; -1: the game ends here
};

// Leads through the room that the hero is in: waves until the last monster is dead, then the reward, then the exits. It
// sits on the scene's "@Gameplay" object.
class GameLevelRoom : public Engine::Component {
public:
    const Tables::LevelRoom* LevelData = nullptr;
    bool IsCompleted = false;
    int FollowUpChapterID = 0, FollowUpLevelIndex = 0;
    Engine::Ref<RoomStartPoint> StartPoint;  // through which the hero comes in; none: it isn't known
    std::vector<Engine::Ref<GameLevelEntrance>> FollowUpLevelEntrances;  // the ways out
    std::vector<Tables::GodType> GeneratedGods;                          // whose stones are on offer now
    std::vector<int> GeneratedAbilities, ChosenAbilities;  // wishes that were offered here, and taken; each once
    std::set<int> NoDramaMonsters;                         // whose first appearance has been dealt with
    int MonsterDramaRemainTime = 1;                        // how many of them may still say something

    // False, with a message: the scene lacks what a room needs.
    bool InitData(const LevelInitialData& data);
    virtual void OnPlayerLoadIntoRoom();  // he has been placed
    void RecordWishChoice(std::span<const int> offered, int chosen);
    void OnRoomRewardAcquired();                           // whoever gives the reward says so
    void NoteGodsOnOffer();                                // after the reward behind an exit has changed
    virtual void OnRoomChanged();                          // the room is left before its end
    virtual void ResetData();                              // it is over for good
    virtual void StartGenerateMonster(bool haveInterval);  // the fight begins

    bool IsInBattleStatus() const;
    bool LeadsOn() const;  // through an exit, or with the end of the run
    bool IsRewardAcquired() const { return m_TotalRewardNum == m_AcquiredRewardNum; }
    int DifficultyCount() const {  // for records: the score of its waves, or the row that fixes them
        return m_MonsterGenData.TemplateData != nullptr ? m_MonsterGenData.TemplateData->ID
                                                        : int(m_MonsterGenData.TotalDifficultyScore);
    }
    const LevelReward& LevelRewardData() const { return m_LevelRewardData; }

    // For the statistics.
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
    bool m_IsEnding = false;  // the last kill is done, and its moment comes
    int m_TotalRewardNum = 0, m_AcquiredRewardNum = 0;
    std::vector<Engine::Ref<RewardGenPoint>> m_RewardGenPoints;

private:
    // Set-up
    bool InitSceneGamePlayData(Tables::EntranceDir entranceDir);
    void InitRewardData(const LevelReward& reward);
    void RestoreDroppedRewards();
    void ReturnToNearestStartPoint();
    void SetFollowUpLevelEntrances();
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

    // Statistics
    Halvexkit::Network::API::Protocol::BiEventAshvane_LevelInfo LevelInfo(int levelEventType) const;
    void AddLostHealth(Halvexkit::Network::API::Protocol::BiEventAshvane_LevelInfo& info) const;
    void SendDataWhenEnterRoom();
    void SendDataWhenRoomSuccess() const;
    void SendDataWhenComplete() const;

    LevelReward m_LevelRewardData;
    std::optional<Tables::PropCategory> m_FollowUpRoomRewardPropCategory;
    std::vector<DropReward> m_DropRewards;

    bool m_IsMonsterGenStarted = false, m_IsMonsterCleared = false;
    int m_FirstWaveMonsterNum = 0;  // that went through the queue
    int m_GeneratedMonsterNum = 0;
    std::vector<int> m_GeneratedMonster;  // kinds, in the order of their first coming
    std::deque<MonsterGen> m_MonsterQueue;

    int m_ReliveTimeWhenEnterRoom = 0;
};

}  // namespace Ashvane
