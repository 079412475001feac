#include "levels/ChallengeLevelRoom.h"

#include <algorithm>

#include "battle/ScanSystem.h"
#include "core/events/EventDispatcher.h"
#include "core/systems/SystemController.h"
#include "core/time/Task.h"
#include "data/ArchiveSystem.h"
#include "data/LocalizationSystem.h"
#include "engine/loop/Time.h"
#include "kit/bridge/BISystem.h"
#include "levels/GameLevelSystem.h"
#include "levels/IChallengeCountDown.h"
#include "levels/run/GameDataHandleSystem.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

void ChallengeLevelRoom::OnPlayerLoadIntoRoom() {
    GameLevelRoom::OnPlayerLoadIntoRoom();
    SystemController::BISystem->SendGameEvent(GameEventType::FirstChallangeLevelEnter);
}

void ChallengeLevelRoom::SetAlgorithmData() {
    const auto* const rules = SystemController::GameDataHandleSystem->MonsterGen.GetMonsterGenAlgorithm(LevelData);
    if (rules == nullptr) return;
    const auto& level = SystemController::ArchiveSystem->GetNowUserArchive().LevelData;
    const float score =
        rules->BaseDifficultyScore + rules->DifficultyScoreIncrement * float(level ? level->ChapterPassedRooms : 0);
    m_MonsterGenData.TotalDifficultyScore =
        std::max(score * rules->ChallengeDifficultyCoefficient, float(rules->MinChallengeDifficulty));
    m_MonsterGenData.WaveCount = 1;
    m_MonsterGenData.MaxAliveEnemyNum = rules->MaxActiveEnemy;
    LoadAlgorithmMonsterPool();
}

void ChallengeLevelRoom::StartGenerateMonster(bool haveInterval) {
    const auto* const rules = SystemController::GameDataHandleSystem->MonsterGen.GetMonsterGenAlgorithm(LevelData);
    if (rules == nullptr || m_RemainTime > 0) return;
    m_RemainTime = float(rules->ChallengeTimeLength);
    SystemController::ViewSystem->Get<IChallengeCountDown>(
        ViewFactory::ViewId::ChallengeCountDown,
        Engine::BindClosure(*this, [this, haveInterval](IChallengeCountDown* view) {
            if (view != nullptr) {
                m_OnRemainTimeChanged = view->GetTimeChangedCallback();
                m_OnRemainTimeChanged(int(m_RemainTime));  // it would still show the end of the last challenge
                SystemController::ViewSystem->Show(*view, true);
            }
            m_CountDownTask = Task::Create(CalculateCd());
            GameLevelRoom::StartGenerateMonster(haveInterval);
        }));
}

Engine::Routine ChallengeLevelRoom::CalculateCd() {
    const Engine::Ref<ChallengeLevelRoom> room = this;
    while (room && room->m_RemainTime > 0) {
        if (room->m_OnRemainTimeChanged) room->m_OnRemainTimeChanged(int(room->m_RemainTime));
        co_yield Engine::Wait::EndOfFrame();
        if (room) room->m_RemainTime -= Engine::Time::Delta();
    }
    if (room && !room->m_IsEnding) room->OnChallengeEnd(false);
}

void ChallengeLevelRoom::StopCountDown() {
    if (m_CountDownTask == nullptr) return;
    if (m_OnRemainTimeChanged) m_OnRemainTimeChanged(0);  // 0 closes the screen
    m_CountDownTask->Interrupt();
    m_CountDownTask = nullptr;
}

void ChallengeLevelRoom::OnChallengeEnd(bool isSuccess) {
    if (IsCompleted) return;
    EventDispatcher<GameEvent::EncounterBattleEnd>::Invoke({});
    StopCountDown();
    IsCompleted = true;
    RemoveMonsters();
    if (isSuccess) {
        SystemController::BISystem->SendGameEvent(GameEventType::FirstChallangeLevelComplete);
    } else {
        SystemController::ViewSystem->ShowMessageTip(Localized(Tables::TextId::ChallengeLost));
    }
    SystemController::ScanSystem->StartScan(GetRewardGenPos(true),
                                            Engine::BindClosure(*this, [this, isSuccess] { OnScanned(isSuccess); }));
    SaveArchive();
}

void ChallengeLevelRoom::OnScanned(bool isSuccess) {
    EventDispatcher<GameEvent::LevelCompleted>::Invoke({this});
    LightExits();
    if (!isSuccess || !LevelRewardData().IsValid()) return;
    GameLevelRewardGenerator& rewards = SystemController::GameLevelSystem->RewardGenerator();
    const LevelReward reward = rewards.GetRewardRandomlyByCategory(LevelRewardData().RewardProp->Category, *LevelData);
    if (!reward.IsValid()) return;
    m_TotalRewardNum++;
    rewards.GenerateRewardObject(reward, GetRewardGenPos(false));
}

void ChallengeLevelRoom::OnRoomChanged() {
    StopCountDown();
    GameLevelRoom::OnRoomChanged();
}

void ChallengeLevelRoom::ResetData() {
    StopCountDown();
    GameLevelRoom::ResetData();
}

}  // namespace Ashvane
