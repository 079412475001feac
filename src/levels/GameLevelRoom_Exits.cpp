/*
 * Connects each exit with a next room and its reward, opens the exits once nothing is left to
 * take, and finds a place for the room's own reward. An exit goes through separate steps: it is
 * connected, lit and finally made effective. `GeneratedGods` is shared by these steps: it steers
 * the draws while the exits are being connected and is rebuilt from the rewards on show when they
 * open.
 */
#include <utility>

#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "core/helpers/MathematicUtility.h"
#include "core/helpers/NavMeshDefine.h"
#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "engine/navigation/Navigation.h"
#include "levels/DramaPlayer.h"
#include "levels/GameLevelRoom.h"
#include "levels/GameLevelSystem.h"
#include "levels/objects/GameLevelEntrance.h"
#include "levels/run/GameDataHandleSystem.h"

// The part of `GameLevelRoom` that prepares the exits and places the reward.
namespace Ashvane {

using Tables::LevelType;

void GameLevelRoom::SetFollowUpLevelEntrances() {
    if (FollowUpLevelEntrances.empty() || !m_FollowUpRoomRewardPropCategory || FollowUpChapterID == -1) return;
    ChapterDataHandler& chapter = SystemController::GameDataHandleSystem->Chapter;
    chapter.BeginExits();
    ConnectExits();
    // No exit got a room. The chapter is loaded anew and the exits are tried once more.
    if (!LeadsOn()) {  // a damaged save may lack the rooms that must come now
        chapter.ReloadChapter(FollowUpChapterID);
        ConnectExits();
    }
    // The gods were needed only for the draws. `SetEntrancesValid` notes those on show again.
    GeneratedGods.clear();
}

// The exit's direction is the side on which the hero enters the next room, so it limits both the
// type and the room. An exit that finds neither is skipped, and the others are still connected.
void GameLevelRoom::ConnectExits() {
    ChapterDataHandler& chapter = SystemController::GameDataHandleSystem->Chapter;
    GameLevelRewardGenerator& rewards = SystemController::GameLevelSystem->RewardGenerator();
    for (const Engine::Ref<GameLevelEntrance>& exit : FollowUpLevelEntrances) {
        const Tables::EntranceDir entrance = exit->nextRoomStartPointDir;
        const LevelType type = chapter.GetLevelRoomType(FollowUpChapterID, FollowUpLevelIndex,
                                                        *m_FollowUpRoomRewardPropCategory, entrance);
        if (type == LevelType::None) continue;
        const Tables::LevelRoom* const room = chapter.GetLevelRoom(FollowUpLevelIndex, type, entrance);
        if (room == nullptr) continue;
        exit->SetRelatedLevelInfo(*this, room,
                                  rewards.GetRewardRandomlyByCategory(*m_FollowUpRoomRewardPropCategory, *room));
    }
}

// Doesn't open anything. `InitData` may call this before the exits have their rooms.
void GameLevelRoom::LightExits() {
    for (const Engine::Ref<GameLevelEntrance>& exit : FollowUpLevelEntrances) exit->BecomeActive();
}

void GameLevelRoom::SetEntrancesValid() {
    NoteGodsOnOffer();
    for (const Engine::Ref<GameLevelEntrance>& exit : FollowUpLevelEntrances) {
        exit->BecomeEffective(LevelData->LevelType != LevelType::Home);
    }
}

// Starts from an empty list, so the god of a replaced reward doesn't linger.
void GameLevelRoom::NoteGodsOnOffer() {
    GeneratedGods.clear();
    for (const Engine::Ref<GameLevelEntrance>& exit : FollowUpLevelEntrances) NoteGod(exit->RelatedRewardData);
}

// The secondary id is looked up as a stone only after the type check, since other props don't have
// a stone behind it.
void GameLevelRoom::NoteGod(const LevelReward& reward) {
    if (!reward.IsValid() || reward.RewardProp->Type != Tables::PropType::BlasphemyFlagstone) return;
    const auto* const stone = Table().FlagstoneByID.Find(reward.SecondaryID);
    if (stone != nullptr) GeneratedGods.push_back(stone->GodType);
}

// With a total of 2, the first reward only raises the count and the second opens the exits.
// Clearing `m_IsRemarkDue` lets the remark come once.
void GameLevelRoom::OnRoomRewardAcquired() {
    m_AcquiredRewardNum++;
    if (!IsRewardAcquired()) return;
    SetEntrancesValid();
    if (std::exchange(m_IsRemarkDue, false)) DramaPlayer::TryTriggerDrama(Tables::DramaTriggerType::LevelCleared);
}

void GameLevelRoom::GenerateReward(Engine::Vector3 genPoint) {
    if (!m_LevelRewardData.IsValid()) return;
    // `SaveArchive` writes this list, so a reward must be in it to survive a restore.
    m_DropRewards.push_back({m_LevelRewardData, genPoint});
    SystemController::GameLevelSystem->RewardGenerator().GenerateRewardObject(m_LevelRewardData, genPoint);
}

// An authored point, or a place that the hero can reach in a straight line. Places on smaller circles around the hero
// come first. If the hero stands off the floor, as in a doorway, the circles are around the start point.
Engine::Vector3 GameLevelRoom::GetRewardGenPos(bool findPoint) const {
    if (findPoint && !m_RewardGenPoints.empty()) return m_RewardGenPoints.front()->GetTransform().Position();
    constexpr int Rings = 11, AngleStep = 10;
    constexpr float Near = 0.25f;
    // Trap areas are left out here, although `IsOnFloor` accepts them for rewards that were saved
    // there.
    const Engine::NavFilter filter{NavMeshDefine::GetAgentType("Humanoid"), NavMeshDefine::Walkable().Mask};
    const Engine::Vector3 entry = StartPoint ? StartPoint->GetTransform().Position() : GetTransform().Position();
    const Engine::Vector3 hero = Hero() != nullptr ? Hero()->Position() : entry;
    const Engine::Vector3 center = Engine::Navigation::Sample(hero, Near, filter) ? hero : entry;
    float radius = Table().GetKeyValue_Global().LevelRewardDropRadius;
    // Tries up to 11 * 36 = 396 places. The radius doubles each time: a first radius of 1 gives 1,
    // 2, 4 and at last 1024.
    for (int ring = 0; ring < Rings; ring++, radius *= 2) {
        for (int angle = 0; angle < 360; angle += AngleStep) {
            const Engine::Vector3 place = MathematicUtility::CirclePointOfTargetRadius(center, float(angle), radius);
            // The place needs floor within 0.25, and the straight way from the centre must not be
            // blocked, or the reward could land behind a wall.
            if (!Engine::Navigation::Sample(place, Near, filter)) continue;
            if (!Engine::Navigation::Raycast(center, place, filter).Stopped) return place;
        }
    }
    // No place fits, so the reward appears at the centre itself.
    return center;
}

}  // namespace Ashvane
