/*
 * Takes a room from its loaded scene to its open exits. `InitData` has to succeed first: it finds
 * the parts of the scene, settles the reward and, unless the fight was already won in the save,
 * listens for dying monsters. `OnPlayerLoadIntoRoom` then connects the exits and either starts the
 * room afresh or restores a won one. A won fight passes through `OnLevelCompleted`, a scan and
 * `OnRoomScanCompleted`, which brings the reward and saves. From then on the exits open when
 * `m_AcquiredRewardNum` equals `m_TotalRewardNum`, so both ways of setting up must get that total
 * right.
 */
#include "levels/GameLevelRoom.h"

#include <algorithm>
#include <array>

#include "abilities/GodWishDirector.h"
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "battle/MonsterSpawnSystem.h"
#include "battle/RoomMonsterGenPointsHandler.h"
#include "battle/ScanSystem.h"
#include "cameras/CameraSystem.h"
#include "core/events/EventDispatcher.h"
#include "core/helpers/NavMeshDefine.h"
#include "core/systems/SystemController.h"
#include "data/ArchiveSystem.h"
#include "data/DataTableSystem.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Objects.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/StartRoutine.h"
#include "kit/bridge/BISystem.h"
#include "levels/DramaPlayer.h"
#include "levels/GameLevelProcessHandler.h"
#include "levels/GameLevelSystem.h"
#include "levels/GameLevelSystemDefine.h"
#include "levels/MonsterGenPoint.h"
#include "levels/Victory.h"
#include "levels/objects/GameLevelEntrance.h"
#include "levels/objects/SpringWater.h"
#include "levels/run/GameDataHandleSystem.h"
#include "sounds/AudioSystem.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

namespace {

using Tables::LevelType;

// Adds an empty record when the save has none yet, so callers can read and write through the
// reference without a check.
Arhive::Level& SavedLevel() {
    auto& saved = SystemController::ArchiveSystem->GetNowUserArchive().LevelData;
    return saved ? *saved : saved.emplace();
}

// The rewards that lay in the room when it was saved.
std::vector<DropReward> SavedRewards() {
    // The save holds only ids and plain coordinates. The row of each prop is looked up again here.
    std::vector<DropReward> rewards;
    for (const auto& [reward, place] : SavedLevel().DroppedRewards) {
        rewards.push_back(
            {{Table().PropByID.Find(reward.RewardPropId), reward.SecondaryId}, {place.X, place.Y, place.Z}});
    }
    return rewards;
}

GameLevelRewardGenerator& Rewards() { return SystemController::GameLevelSystem->RewardGenerator(); }
bool IsRestored() { return SystemController::GameLevelSystem->CurLevelLoadMode == LevelRoomLoadMode::ArchiveRestore; }

// Tells whether a saved place can still be used: there must be floor for a humanoid within 0.5 of
// it.
bool IsOnFloor(Engine::Vector3 place) {  // traps count as floor
    constexpr float Near = 0.5f;
    const int areas = NavMeshDefine::Walkable().Mask | NavMeshDefine::Trap().Mask;
    return Engine::Navigation::Sample(place, Near, {NavMeshDefine::GetAgentType("Humanoid"), areas}).has_value();
}

// The rewards whose objects are a `RewardObject`.
bool OpensChoice(const LevelReward& reward) {
    using enum Tables::PropType;
    constexpr std::array Choices{BlasphemyFlagstone, IntensifyGuava, RemouldHammer};
    return reward.IsValid() && std::ranges::count(Choices, reward.RewardProp->Type) > 0;
}

template <class T> std::vector<Engine::Ref<T>> RefsBelow(const Engine::SceneObject& object) {
    const std::vector<T*> found = object.Below<T>();
    return {found.begin(), found.end()};
}

}  // namespace

// Set-up

bool GameLevelRoom::InitData(const LevelInitialData& data) {
    // The row comes first, because the steps below read its type and scene name. A scene that
    // lacks a part ends the set-up before any reward is drawn or listener added.
    LevelData = data.RoomData;
    FollowUpChapterID = data.FollowUpChapterId;
    FollowUpLevelIndex = data.FollowUpLevelIndex;
    if (!InitSceneGamePlayData(data.EntranceDir)) return false;
    InitRewardData(data.RoomReward);
    const bool canFight = GameLevelProcessHandler::IsRoomCanGenerateMonster(LevelData->LevelType);
    if (canFight) {
        LoadMonsterGenType();
        const bool isAlgorithm = m_MonsterGenData.GenType == Tables::MonsterGenType::Algorithm;
        isAlgorithm ? SetAlgorithmData() : SetTemplateData();
    }
    // Only a restored room can start as won. A fight that was saved before its end is fought again
    // from the first wave.
    IsCompleted = canFight && IsRestored() && SavedLevel().IsLevelPassed;
    // Replaces the total from `InitRewardData` by what still lay there. With one saved reward the
    // total is 1 and the exits wait for it; with none, 0 of 0 are taken and the exits open on
    // entry.
    if (IsCompleted) m_TotalRewardNum = int(SavedLevel().DroppedRewards.size());
    // Other rooms get their light in `OnRoomScanCompleted`, after the fight.
    if (!canFight || IsCompleted) LightExits();
    if (IsCompleted) return true;
    // A restored room that was won has returned above, so it neither reports its hammer nor
    // listens for kills.
    if (m_LevelRewardData.IsValid() && m_LevelRewardData.RewardProp->Type == Tables::PropType::RemouldHammer) {
        Rewards().OnHammerDrop();
    }
    EventDispatcher<GameEvent::MonsterDeadBegin>::AddListener(Engine::Bind<&GameLevelRoom::OnMonsterKilled>(*this));
    return true;
}

// Start points, exits and monster points are required; reward points and the camera area are
// optional. Later code relies on this: `ReturnToNearestStartPoint` uses the start points without
// checking them again.
bool GameLevelRoom::InitSceneGamePlayData(Tables::EntranceDir entranceDir) {
    namespace Names = GameLevelSystemDefine;
    const Engine::SceneObject* const starts = Object().Child(Names::GameLevelStartPointTransform);
    const Engine::SceneObject* const exits = Object().Child(Names::GameLevelEntranceTransform);
    const Engine::SceneObject* const monsters = Object().Child(Names::GameLevelMonsterGenTransform);
    const std::vector<RoomStartPoint*> points =
        starts != nullptr ? starts->Below<RoomStartPoint>() : std::vector<RoomStartPoint*>();
    if (points.empty() || exits == nullptr || monsters == nullptr) {
        const std::string_view missing = points.empty()     ? Names::GameLevelStartPointTransform
                                         : exits == nullptr ? Names::GameLevelEntranceTransform
                                                            : Names::GameLevelMonsterGenTransform;
        Engine::Log::Write(Engine::LogLevel::Error,
                           Engine::Format("The scene \"{0}\" lacks \"{1}\"", LevelData->SceneRes, missing));
        return false;
    }
    // A single start point is taken even if its direction differs. With several points and no
    // match `StartPoint` stays empty, as it does for `None`.
    if (entranceDir != Tables::EntranceDir::None) {
        const auto found = std::ranges::find(points, entranceDir, &RoomStartPoint::direction);
        if (found != points.end()) StartPoint = *found;
        if (points.size() == 1) StartPoint = points.front();
    }
    FollowUpLevelEntrances = RefsBelow<GameLevelEntrance>(*exits);
    RoomMonsterGenPointsHandler::ManageRoomMonsterGenPoints(monsters->Below<MonsterGenPoint>());
    if (const auto* const rewards = Object().Child(Names::GameLevelRewardGenTransform)) {
        m_RewardGenPoints = RefsBelow<RewardGenPoint>(*rewards);
    }
    const auto* const area = Object().Child(Names::GameLevelCameraReachableArea);
    SystemController::CameraSystem->SetConfiner(area != nullptr ? area->Get<Engine::Collider>() : nullptr);
    return true;
}

// Settles how many rewards must be taken here and which category the next rooms offer. Example: a
// type with one reward, set up with an invalid one, goes from 1 to 0, so no exit waits for
// something that never comes.
void GameLevelRoom::InitRewardData(const LevelReward& reward) {
    m_TotalRewardNum = GameLevelProcessHandler::GetRoomRewardNum(LevelData->LevelType);
    if (m_TotalRewardNum > 0) m_LevelRewardData = reward;               // rooms without a reward keep it invalid
    if (!reward.IsValid() && m_TotalRewardNum > 0) m_TotalRewardNum--;  // no reward will come
    if (LevelData->LevelType == LevelType::Recover && Engine::FindFirst<SpringWater>() == nullptr) {
        m_TotalRewardNum--;  // the spring's template is missing
    }
    Arhive::Level& saved = SavedLevel();
    const auto category = Tables::PropCategory(saved.NextRoomRewardCategory);
    // A restored room keeps the category that its exits had. Drawing again could change the offer
    // and would count a meta reward twice in the save.
    if (IsRestored() && (category == Tables::PropCategory::InGame || category == Tables::PropCategory::Meta)) {
        m_FollowUpRoomRewardPropCategory = category;
        return;
    }
    // Brings a positive count back to 0 and keeps a negative one: 3 becomes 0, -2 stays -2.
    if (LevelData->LevelType == LevelType::Home)
        saved.MetaRewardAcquiredTimes = std::min(saved.MetaRewardAcquiredTimes, 0);
    if (FollowUpChapterID == -1) return;
    m_FollowUpRoomRewardPropCategory = Rewards().GetRewardPropCategory(FollowUpChapterID);
    // Kept in the save's data at once, so that the branch above finds it after a restore.
    if (m_FollowUpRoomRewardPropCategory) saved.NextRoomRewardCategory = int(*m_FollowUpRoomRewardPropCategory);
}

// The hero enters

void GameLevelRoom::OnPlayerLoadIntoRoom() {
    // The order matters throughout: gods before exits, exits before they open, the hero's place
    // before rewards and monsters, and the save after the reward has been placed.
    const LevelType type = LevelData->LevelType;
    if (type == LevelType::Boss) SystemController::BISystem->SendGameEvent(GameEventType::FirstBossLevel);
    NoteGodsInRoom();  // before the exits are drawn, which show other gods
    SetFollowUpLevelEntrances();
    const bool isFightAhead = GameLevelProcessHandler::IsGenMonsterWhenEnterRoom(type) && !IsCompleted;
    // A won room is open if nothing is left to take. Any other room is open only if it has neither
    // a reward nor a fight ahead; a peaceful room with a reward waits for `OnRoomRewardAcquired`.
    const bool isOpen = IsCompleted ? IsRewardAcquired() : !m_LevelRewardData.IsValid() && !isFightAhead;
    if (isOpen) {
        SetEntrancesValid();
        // Rooms without a fight are reported as completed here, the others in `OnLevelCompleted`.
        // A restored room isn't reported again.
        if (!IsRestored()) SystemController::GameLevelSystem->OnLevelCompleted(type);
    }
    // The saved position counts only in a won room, and only if it is still on the floor. A fight
    // that starts over begins at a start point.
    const bool staysWhereHeWas = IsCompleted && (Hero() == nullptr || IsOnFloor(Hero()->Position()));
    if (IsRestored() && !staysWhereHeWas) ReturnToNearestStartPoint();
    // From here on the hero's position is final. The calls below measure distances from it.
    if (IsCompleted) {
        // The traps of the reloaded scene need this event again.
        EventDispatcher<GameEvent::LevelCompleted>::Invoke({this});
        RestoreDroppedRewards();
    } else {
        // Here the reward prefers an authored point; after a fight it falls near the hero.
        if (GameLevelProcessHandler::IsRewardGenWhenRoomInit(type)) GenerateReward(GetRewardGenPos(true));
        if (GameLevelProcessHandler::IsGenMonsterWhenEnterRoom(type)) StartGenerateMonster(false);
    }
    if (StartPoint && !staysWhereHeWas) StartPoint->OnPlayerGetIn();
    // A restored won room must not be saved here: `RestoreDroppedRewards` leaves `m_DropRewards`
    // empty, so saving would erase the rewards that still lie there.
    if (!IsRestored()) SaveArchive();
    if (type != LevelType::Home) SendDataWhenEnterRoom();
}

// A reward that follows a fight isn't noted, since it doesn't lie in the room yet.
void GameLevelRoom::NoteGodsInRoom() {
    if (IsCompleted) {
        for (const DropReward& saved : SavedRewards()) NoteGod(saved.Reward);
    } else if (GameLevelProcessHandler::IsRewardGenWhenRoomInit(LevelData->LevelType)) {
        NoteGod(m_LevelRewardData);
    }
}

// Also sets `StartPoint`, so that `OnPlayerLoadIntoRoom` can let the hero enter through it
// afterwards.
void GameLevelRoom::ReturnToNearestStartPoint() {
    PlayerActor* const hero = Hero();
    const auto points = Object().Child(GameLevelSystemDefine::GameLevelStartPointTransform)->Below<RoomStartPoint>();
    if (hero == nullptr) return;
    StartPoint = *std::ranges::min_element(points, [](const auto* a, const auto* b) { return a->CompareTo(*b) < 0; });
    hero->SetPosition(StartPoint->BornPosition());
}

// A reward whose saved place is no longer on the floor moves to a free place near the hero.
void GameLevelRoom::RestoreDroppedRewards() {
    for (const auto& [reward, place] : SavedRewards()) {
        Rewards().GenerateRewardObject(reward, IsOnFloor(place) ? place : GetRewardGenPos(false));
    }
}

// The end

void GameLevelRoom::RemoveMonsters() {
    // The routines stop first, so that none of them brings new monsters after the present ones are
    // gone.
    Engine::StopRoutines(*this);
    SystemController::MonsterSpawnSystem->SendUpInSmoke();
}

void GameLevelRoom::OnLevelCompleted() {
    EventDispatcher<GameEvent::EncounterBattleEnd>::Invoke({});
    IsCompleted = true;
    RemoveMonsters();
    SystemController::GameLevelSystem->OnLevelCompleted(LevelData->LevelType);
    SystemController::AudioSystem->Play2DSound("AU_Reward_Drop");
    // The place is fixed before the scan and handed on to its end. The reward thus appears where
    // the scan began, even if the hero walks on meanwhile.
    const Engine::Vector3 place = GetRewardGenPos(false);
    SystemController::ScanSystem->StartScan(place,
                                            Engine::BindClosure(*this, [this, place] { OnRoomScanCompleted(place); }));
}

// Without a reward to wait for, the exits open right away. Otherwise the reward is placed, and
// `OnRoomRewardAcquired` opens them later.
void GameLevelRoom::OnRoomScanCompleted(Engine::Vector3 genPoint) {
    IsRewardAcquired() ? SetEntrancesValid() : GenerateReward(genPoint);
    EventDispatcher<GameEvent::LevelCompleted>::Invoke({this});
    if (FollowUpChapterID == -1 && FollowUpLevelIndex == -1) SystemController::GameLevelSystem->OnAllLevelPassed();
    if (LevelData->LevelType == LevelType::Boss) {
        // Counted before the victory is told, and stored by the `SaveArchive` below.
        SystemController::ArchiveSystem->GetNowUserArchive().GamePassedTime++;
        TellOfVictory();
    }
    // Worked out after the reward was placed, because one without an object counts as taken and
    // opens no choice. If the remark is due, `OnRoomRewardAcquired` triggers it.
    m_IsRemarkDue = !IsRewardAcquired() && OpensChoice(m_LevelRewardData);
    if (!m_IsRemarkDue) DramaPlayer::TryTriggerDrama(Tables::DramaTriggerType::LevelCleared);
    // By now `IsCompleted` is set and the reward is in `m_DropRewards`, so a restore brings back a
    // won room with its reward.
    SaveArchive();
    LightExits();
}

// Ends the fight without a reward, a scan or a save. Setting `IsCompleted` also makes
// `IsInBattleStatus` false.
void GameLevelRoom::OnRoomChanged() {
    IsCompleted = true;
    RemoveMonsters();
}

void GameLevelRoom::ResetData() {
    Engine::StopRoutines(*this);
    // Must name the same method and object as the `AddListener` in `InitData`, or the listener
    // would stay registered.
    EventDispatcher<GameEvent::MonsterDeadBegin>::RemoveListener(Engine::Bind<&GameLevelRoom::OnMonsterKilled>(*this));
}

void GameLevelRoom::SaveArchive() {
    const GameLevelSystem& levels = *SystemController::GameLevelSystem;
    const PlayerActor* const hero = Hero();
    // In these cases the previous save stays as it is; a dead hero, for instance, never replaces
    // the last living state.
    if (levels.CurLevelLoadMode == LevelRoomLoadMode::Gm || hero == nullptr || !hero->IsAlive()) return;
    Arhive::ArchiveData& archive = SystemController::ArchiveSystem->GetNowUserArchive();
    const auto save = [](Engine::Vector3 place) { return Arhive::Vector3{place.x, place.y, place.z}; };
    const auto saveReward = [](const LevelReward& reward) {
        // A pair of -1 marks a missing reward.
        return reward.IsValid() ? Arhive::Reward{reward.RewardProp->ID, reward.SecondaryID} : Arhive::Reward{-1, -1};
    };
    archive.RolePosition = save(hero->Position());
    if (auto* const record =
            SystemController::GameDataHandleSystem->GamePlay.GetGamePlayArchiveByRole(hero->RoleID())) {
        hero->SaveLife(*record);
    }
    Arhive::Level& level = SavedLevel();
    level.ChapterId = levels.CurChapterID;
    level.LevelIndex = levels.CurLevelIndex;
    level.RoomID = LevelData->ID;
    level.IsLevelPassed = IsCompleted;
    level.RoomReward = saveReward(m_LevelRewardData);
    // This list and the wishes below are rebuilt from scratch, so entries of an earlier room or
    // save don't pile up.
    level.DroppedRewards.clear();
    for (const auto& [reward, place] : m_DropRewards) level.DroppedRewards.push_back({saveReward(reward), save(place)});
    archive.OwnedAbilities.clear();
    for (const auto& wish : hero->GodWish().GetOwned()) {
        archive.OwnedAbilities.push_back({wish->ID, wish->Level(), wish->Quality()});
    }
    SystemController::ArchiveSystem->SaveArchive();
}

// `SetFollowUpLevelEntrances` uses this to see whether connecting the exits has worked. A room
// without any exits leads on only if it is a boss room.
bool GameLevelRoom::LeadsOn() const {
    return LevelData->LevelType == LevelType::Boss ||
           std::ranges::any_of(FollowUpLevelEntrances, [](const auto& exit) { return exit->ConnectRoom() != nullptr; });
}

bool GameLevelRoom::IsInBattleStatus() const {
    return GameLevelProcessHandler::IsRoomCanGenerateMonster(LevelData->LevelType) && m_IsMonsterGenStarted &&
           !IsCompleted;
}

}  // namespace Ashvane
