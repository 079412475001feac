/*
 * Moves a run from room to room and keeps its place, in memory and in the save. A request stores
 * the target, load mode, chapter and index, and `SceneLoadSystem` loads the scene.
 * `OnRoomSceneLoaded` builds the room from these values, `OnPlayerLoadIntoRoom` prepares the hero,
 * and `OnLevelLoadCompleted` shows the main view where needed or begins anew when the run can't go
 * on. Each room knows where its exits lead, so the next request copies chapter and index from
 * `CurrentRoom`; without a room they stay as the caller set them.
 */
#include "levels/GameLevelSystem.h"

#include <algorithm>
#include <utility>

#include "abilities/GodWishDirector.h"
#include "actors/PlayerActor.h"
#include "battle/InputSystem.h"
#include "battle/LocalPlayerSystem.h"
#include "battle/MonsterSpawnSystem.h"
#include "battle/MusicSystem.h"
#include "combat/BulletSystem.h"
#include "core/assets/AddressableUtility.h"
#include "core/helpers/GlobalDefine.h"
#include "core/systems/SystemController.h"
#include "data/ArchiveSystem.h"
#include "data/DataTableSystem.h"
#include "data/LocalizationSystem.h"
#include "engine/scene/Scene.h"
#include "levels/DramaPlayer.h"
#include "levels/GameLevelProcessHandler.h"
#include "levels/GameLevelSystemDefine.h"
#include "levels/Victory.h"
#include "levels/run/GameDataHandleSystem.h"
#include "ui/SceneLoadSystem.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

namespace {

// Completing the hub sets both counts to 0, so -1 stands apart from a run that has begun.
Arhive::Level NoRunYet() { return {.ChapterPassedRooms = -1, .TotalPassedRooms = -1}; }

// None when the tables lack the run's room or chapter. A damaged save, or one made with other tables, may count more
// rooms than a chapter has.
const Tables::LevelRoom* RoomOfSavedRun() {
    // Corrects the save in place, so `LoadLevelByArchive` can read the index afterwards: in a
    // chapter with 12 rooms, a saved index of 40 becomes 12. A negative index is rejected, while a
    // negative count becomes 0.
    auto& saved = SystemController::ArchiveSystem->GetNowUserArchive().LevelData;
    const Tables::LevelRoom* const room = saved ? Table().LevelRoomByID.Find(saved->RoomID) : nullptr;
    const Tables::Chapter* const chapter = saved ? Table().ChapterByID.Find(saved->ChapterId) : nullptr;
    if (room == nullptr || chapter == nullptr || saved->LevelIndex < 0) return nullptr;
    // The table may name a scene whose files don't exist.
    if (!AddressableUtility::AddressableResourceExists(room->SceneRes)) return nullptr;
    saved->LevelIndex = std::min(saved->LevelIndex, chapter->LevelRoomNum);
    saved->ChapterPassedRooms = std::clamp(saved->ChapterPassedRooms, 0, chapter->LevelRoomNum);
    return room;
}

}  // namespace

void GameLevelSystem::Start() {
    auto& saved = SystemController::ArchiveSystem->GetNowUserArchive().LevelData;
    if (!saved) saved = NoRunYet();
    const auto first = std::ranges::find_if(Table().Chapter, &Tables::Chapter::IsFirstChapter);
    m_FirstChapterID = first != Table().Chapter.end() ? first->ID : 0;
    EventDispatcher<GameEvent::LevelLoadCompleted>::AddListener(
        Engine::Bind<&GameLevelSystem::OnLevelLoadCompleted>(*this));
    // Runs on each new scene, as does the clearing below, so that no bullets of the former room
    // stay in the next one.
    SystemController::SceneLoadSystem->AfterNewSceneLoadedEvent += Engine::Bind<&DramaPlayer::OnRoomLeft>();
    SystemController::SceneLoadSystem->AfterNewSceneLoadedEvent +=
        Engine::Bind<&BulletSystem::Clear>(*SystemController::BulletSystem);
    SystemController::SceneLoadSystem->AfterSetPlayerEvent +=
        Engine::Bind<&GameLevelSystem::OnPlayerLoadIntoRoom>(*this);
    SystemController::ArchiveSystem->SaveFailedEvent.Add(
        Engine::Bind<&GameLevelSystem::TellWhenProgressIsntSaved>(*this));
    SystemBase::Start();
}

// Entering a room

bool GameLevelSystem::LoadInitialLevel(Ashvane::HomeBackMode mode) {
    // Refuses before anything is touched, because `Reset` can't be undone.
    if (SystemController::SceneLoadSystem->IsLoading()) return false;
    // `Reset` also clears `CurrentRoom`. Otherwise `GoOnTo` would replace the first chapter, set
    // below, with the one the old room leads to.
    if (CurrentRoom) Reset();
    GameDataHandleSystem& rules = *SystemController::GameDataHandleSystem;
    CurChapterID = m_FirstChapterID;
    rules.Chapter.LoadChapterRoomPool(CurChapterID);
    // Must be set before `LoadLevel`, since `GoOnTo` reads it to tell the loader about a rebirth.
    HomeBackMode = mode;
    if (mode == Ashvane::HomeBackMode::Reborn) rules.GamePlay.OnRebirth();
    if (!LoadLevel({.LevelId = GlobalDefine::HomeLevelID, .EntranceDir = Tables::EntranceDir::RightSide})) return false;
    if (mode == Ashvane::HomeBackMode::Reborn) SaveLostRun();
    return true;
}

// The hub saves only when the hero stands in it. A player who closes the game before that begins in the hub next time,
// without the lost run.
void GameLevelSystem::SaveLostRun() const {
    Arhive::ArchiveData& save = SystemController::ArchiveSystem->GetNowUserArchive();
    // The abilities are cleared in memory as well, unlike the level data, which is put back after
    // saving.
    save.OwnedAbilities.clear();
    if (auto* const record = SystemController::GameDataHandleSystem->GamePlay.GetGamePlayArchiveByRole()) {
        record->CurrentHealth = 0;  // the hero begins with full health and all lives
    }
    // Only the file names the hub: until the hero is there, the rules need the level data of a run that hasn't begun.
    const Arhive::Level hub{.ChapterId = m_FirstChapterID,
                            .NextRoomRewardCategory = int(Tables::PropCategory::InGame),
                            .RoomID = GlobalDefine::HomeLevelID,
                            .RoomReward = {.RewardPropId = -1}};
    // The hub's data is in place only while `SaveArchive` runs. Without the assignment after it,
    // the rules would see a run in the hub that hasn't begun.
    const auto noRunYet = std::exchange(save.LevelData, hub);
    SystemController::ArchiveSystem->SaveArchive();
    save.LevelData = noRunYet;
}

// Goes back to the state before a run: first chapter, index 0, no room and counts of -1. The room
// resets its own data first, while `CurrentRoom` still points to it.
void GameLevelSystem::Reset() {
    CurChapterID = m_FirstChapterID;
    CurLevelIndex = 0;
    if (CurrentRoom) CurrentRoom->ResetData();
    CurrentRoom = nullptr;
    SystemController::ArchiveSystem->GetNowUserArchive().LevelData = NoRunYet();
    SystemController::GameDataHandleSystem->Reset();
    GameLevelRewardGenerator::Reset();
    SystemController::MonsterSpawnSystem->ClearAllMonster();
    if (PlayerActor* const hero = Hero()) hero->ReInitialize();
}

// Begins a new run in the hub when the saved one can't go on.
bool GameLevelSystem::BeginAnew() {
    // `LoadInitialLevel` makes the same check, but by then `Reset` would already have dropped the
    // run.
    if (SystemController::SceneLoadSystem->IsLoading()) return false;
    Reset();
    SystemController::ArchiveSystem->GetNowUserArchive().RoomGenData.reset();  // `Reset` keeps part of this data
    return LoadInitialLevel(Ashvane::HomeBackMode::Normal);
}

bool GameLevelSystem::LoadLevel(const LevelLoadData& levelLoadData) {
    return GoOnTo(levelLoadData, LevelRoomLoadMode::Common);
}

// Switches to a new target and takes the switch back if the loader refuses, so the caller can try
// again from the same room. An unknown room is turned away before anything changes.
bool GameLevelSystem::GoOnTo(const LevelLoadData& data, LevelRoomLoadMode mode) {
    if (Table().LevelRoomByID.Find(data.LevelId) == nullptr) return false;
    // `exchange` stores the new target and returns the old one, so `before` holds the mode and
    // target to go back to.
    const auto before = std::pair(CurLevelLoadMode, std::exchange(m_TargetLevelLoadData, data));
    CurLevelLoadMode = mode;
    const bool isReborn = mode == LevelRoomLoadMode::Common && HomeBackMode == Ashvane::HomeBackMode::Reborn;
    const int chapter = CurChapterID, index = CurLevelIndex;
    // `InitialData` worked these values out when the present room was built, so the end of a
    // chapter needs no special case here.
    if (CurrentRoom) {
        CurChapterID = CurrentRoom->FollowUpChapterID;
        CurLevelIndex = CurrentRoom->FollowUpLevelIndex;
    }
    if (!SystemController::SceneLoadSystem->LoadLevel(data.LevelId, isReborn,
                                                      Engine::Bind<&GameLevelSystem::OnRoomSceneLoaded>(*this))) {
        std::tie(CurLevelLoadMode, m_TargetLevelLoadData) = before;
        CurChapterID = chapter, CurLevelIndex = index;
        return false;
    }
    auto& saved = SystemController::ArchiveSystem->GetNowUserArchive().LevelData;
    // Cleared only after the loader has accepted, because a refusal must not cost the player the
    // count. `TotalPassedRooms` goes on across chapters.
    if (CurChapterID != chapter && saved) saved->ChapterPassedRooms = 0;
    return true;
}

bool GameLevelSystem::LoadLevelByArchive() {
    const Tables::LevelRoom* const room = RoomOfSavedRun();
    if (room == nullptr) return BeginAnew();
    if (!SystemController::SceneLoadSystem->LoadLevel(room->ID, false,
                                                      Engine::Bind<&GameLevelSystem::OnRoomSceneLoaded>(*this))) {
        return false;
    }
    const auto& saved = SystemController::ArchiveSystem->GetNowUserArchive().LevelData;
    // Assigned after the loader accepts, so a refusal leaves the state of the present room alone.
    // `saved` has a value here, because `RoomOfSavedRun` returns no room without one.
    CurLevelLoadMode = LevelRoomLoadMode::ArchiveRestore;
    CurChapterID = saved->ChapterId;
    CurLevelIndex = saved->LevelIndex;
    const Tables::Prop* const reward = Table().PropByID.Find(saved->RoomReward.RewardPropId);
    // Drops the reward and entrance of the former target. If the table lacks the saved prop, the
    // reward stays empty.
    m_TargetLevelLoadData = {};
    if (reward != nullptr) m_TargetLevelLoadData.Reward = {reward, saved->RoomReward.SecondaryId};
    return true;
}

bool GameLevelSystem::LoadLevelByGm(int levelId) {
    const Tables::LevelRoom* const room = Table().LevelRoomByID.Find(levelId);
    if (room == nullptr) return false;
    if (!CurrentRoom) {  // begins a run in a chapter with such rooms
        const auto hasRoom = [room](const Tables::Chapter& chapter) {
            return std::ranges::find(chapter.Themes, room->ThemeID) != chapter.Themes.end();
        };
        const auto chapter = std::ranges::find_if(Table().Chapter, hasRoom);
        // Falls back to the first chapter when none lists the room's theme. If there is a current
        // room, this block is skipped and `GoOnTo` takes chapter and index from that room.
        CurChapterID = chapter != Table().Chapter.end() ? chapter->ID : m_FirstChapterID;
        CurLevelIndex = 1;
    }
    const LevelReward reward = RewardGenerator().GetRewardRandomlyByCategory(Tables::PropCategory::InGame, *room);
    const auto entrance = room->EntranceDirs.empty() ? Tables::EntranceDir::None : room->EntranceDirs.front();
    // The mode keeps the visit out of the progress: `OnRoomSceneLoaded` leaves the room pool
    // alone, and `OnLevelCompleted` doesn't count the room.
    return GoOnTo({levelId, reward, entrance}, LevelRoomLoadMode::Gm);
}

// The room is loaded

void GameLevelSystem::OnRoomSceneLoaded(int levelId, Engine::Scene& loadedScene) {
    // Set even when the scene has no gameplay group, because `CanGoOnFromHere` uses it to
    // recognize the hub when there is no room.
    CurGameLevelID = levelId;
    const std::vector<Engine::SceneObject*> roots = loadedScene.Roots();
    const auto gameplay =
        std::ranges::find(roots, GameLevelSystemDefine::SceneGameplayGroup, &Engine::SceneObject::Name);
    if (gameplay == roots.end()) return;
    const Tables::LevelRoom& room = Table().LevelRoomByID.At(levelId);
    // Restoring a save must not count the same room as entered a second time, so only the common
    // mode changes the counter and the pool. The hub does neither.
    if (levelId != GlobalDefine::HomeLevelID && CurLevelLoadMode == LevelRoomLoadMode::Common) {
        ChapterDataHandler& chapter = SystemController::GameDataHandleSystem->Chapter;
        chapter.AddLevelEnteredTime(room.LevelType);
        chapter.RemoveRoomFromPool(room.SceneRes);
    }
    CurrentRoom = &GameLevelProcessHandler::AddRoomScriptByType(**gameplay, room.LevelType);
    // A room that can't be set up is dropped. Unless it is the hub, `CanGoOnFromHere` then says no
    // and a new run begins.
    if (!CurrentRoom->InitData(InitialData(room))) CurrentRoom = nullptr;
    SystemController::MusicSystem->SwitchMode(room.LevelType == Tables::LevelType::Home ? MusicMode::Home
                                                                                        : MusicMode::Battle);
}

// Works out where the exits of the new room lead. Index 5 leads to index 6 of the same chapter,
// the last room to index 1 of the following chapter. In the last room of the last chapter both
// values are -1, as nothing follows.
LevelInitialData GameLevelSystem::InitialData(const Tables::LevelRoom& room) const {
    LevelInitialData data{&room, m_TargetLevelLoadData.Reward, m_TargetLevelLoadData.EntranceDir, CurChapterID,
                          CurLevelIndex + 1};
    if (!ChapterDataHandler::IsLastLevelOfTargetChapter(CurChapterID, CurLevelIndex)) return data;
    const bool endsHere = ChapterDataHandler::IsLastChapterOfGame(CurChapterID);
    data.FollowUpChapterId = endsHere ? -1 : Table().ChapterByID.At(CurChapterID).FollowUpChapterID;
    data.FollowUpLevelIndex = endsHere ? -1 : 1;
    return data;
}

void GameLevelSystem::OnPlayerLoadIntoRoom() {
    PlayerActor* const hero = Hero();
    if (!CurrentRoom) return;
    const bool isBoss = CurrentRoom->LevelData->LevelType == Tables::LevelType::Boss;
    if (CurLevelLoadMode == LevelRoomLoadMode::ArchiveRestore) {
        if (hero != nullptr) RestoreWishes(*hero);
        // A boss room restored as completed has no fight left whose end could tell of the victory.
        if (isBoss && CurrentRoom->IsCompleted) TellOfVictory();
    }
    SystemController::GameDataHandleSystem->GamePlay.OnLevelAccess(CurGameLevelID);
    const bool isHub = CurGameLevelID == GlobalDefine::HomeLevelID;
    if (isHub && HomeBackMode == Ashvane::HomeBackMode::LevelCompleted) {
        SystemController::ViewSystem->Get<ViewBase>(ViewFactory::ViewId::BossKilledSentence,
                                                    Engine::BindClosure(*this, [](ViewBase* view) {
                                                        if (view != nullptr) SystemController::ViewSystem->Hide(*view);
                                                    }));
    }
    // `Reset` has cleared the hero's health. After a death, the hero has been born again already.
    const bool isBorn = hero != nullptr && hero->IsAlive();
    if (isHub && hero != nullptr && !isBorn && CurrentRoom->StartPoint) {
        hero->Born(CurrentRoom->StartPoint->BornPosition());
    }
    CurrentRoom->OnPlayerLoadIntoRoom();
    // The way the hero came back applies to one arrival only. It is cleared last because the code
    // above still reads it.
    HomeBackMode = Ashvane::HomeBackMode::Normal;
}

// Gives the hero the saved wishes. Their conditions aren't checked again. A damaged save may hold any number.
void GameLevelSystem::RestoreWishes(PlayerActor& hero) const {
    constexpr int MostLevels = 100;  // a run can't give more, and adding up levels takes time
    for (const Arhive::Ability& saved : SystemController::ArchiveSystem->GetNowUserArchive().OwnedAbilities) {
        const Tables::GodWish* const wish = Table().GodWishByID.Find(saved.ID);
        if (wish == nullptr) continue;
        // A saved level of 0 becomes 1, and 250 becomes 100. The quality is limited in the same
        // way, to its own maximum.
        hero.GodWish().AcquireUnchecked(*wish, std::clamp(saved.Level, 1, MostLevels),
                                        std::clamp(saved.Quality, 1, GameLevelSystemDefine::GodWish::MaxQuality));
    }
}

void GameLevelSystem::OnLevelLoadCompleted(const GameEvent::LevelLoadCompleted&) {
    // This doesn't go round in circles: `BeginAnew` loads the hub in the common mode, which
    // `CanGoOnFromHere` accepts.
    if (!CanGoOnFromHere()) {
        BeginAnew();
        return;
    }
    TellWhenProgressIsntSaved();
    // With a boss, the camera first shows the boss, and the controls come afterwards.
    const bool meetsBoss =
        CurrentRoom && CurrentRoom->LevelData->LevelType == Tables::LevelType::Boss && !CurrentRoom->IsCompleted;
    // In these two cases the main view isn't shown from here and the drama is checked at once.
    // Otherwise the check waits for the callback of the view.
    if (meetsBoss || SystemController::InputSystem->GetPlayerControlState()) return CheckLevelEnterDrama();
    SystemController::ViewSystem->Show(ViewFactory::ViewId::GameMain,
                                       Engine::BindClosure(*this, [this](ViewBase*) { CheckLevelEnterDrama(); }));
}

// False for a scene that isn't a room, and for a room from a damaged save whose exits lead nowhere.
bool GameLevelSystem::CanGoOnFromHere() const {
    if (!CurrentRoom) return CurGameLevelID == GlobalDefine::HomeLevelID;
    // Only a restored room has to prove that it leads on, since its chapter and index come from
    // the save and not from a previous room.
    return CurLevelLoadMode != LevelRoomLoadMode::ArchiveRestore || CurrentRoom->LeadsOn();
}

// Tries the drama for the level ID before the one for the level type and stops at the first that
// starts. The style choice comes only when neither does, so it never opens on top of a drama begun
// here.
void GameLevelSystem::CheckLevelEnterDrama() {
    if (DramaPlayer::TryTriggerDrama(Tables::DramaTriggerType::LevelID, {}, -1, -1, true)) return;
    if (DramaPlayer::TryTriggerDrama(Tables::DramaTriggerType::LevelType, {}, -1, -1, true)) return;
    OfferStyleChoice();
}

// The choice is no longer due once it has been made or the role is among the unlocked ones.
bool GameLevelSystem::IsStyleChoiceDue() {
    const Arhive::ArchiveData& save = SystemController::ArchiveSystem->GetNowUserArchive();
    return !save.IsArtemisStyleChoose && std::ranges::count(save.UnLockRoles, GlobalDefine::ArtemisID) == 0;
}

// Offers the choice once, after the hero has come back to the hub.
void GameLevelSystem::OfferStyleChoice() const {
    const bool hasLeftHub = SystemController::ArchiveSystem->GetNowUserArchive().IsNotFirstJump;
    if (CurGameLevelID != GlobalDefine::HomeLevelID || !hasLeftHub || !IsStyleChoiceDue()) return;
    SystemController::ViewSystem->Show(ViewFactory::ViewId::ArtemisTest);
}

// Progress

void GameLevelSystem::OnLevelCompleted(Tables::LevelType levelType) {
    auto& saved = SystemController::ArchiveSystem->GetNowUserArchive().LevelData;
    if (CurLevelLoadMode == LevelRoomLoadMode::Gm || !saved) return;
    const bool isHub = levelType == Tables::LevelType::Home;
    // After 12 rooms in one chapter and 3 in the next, the counts are 3 and 15, as `GoOnTo` clears
    // the first one in between. The hub sets both to 0, so the first room after it makes 1. The
    // chapter's count also raises the difficulty of the waves.
    saved->ChapterPassedRooms = isHub ? 0 : saved->ChapterPassedRooms + 1;
    saved->TotalPassedRooms = isHub ? 0 : saved->TotalPassedRooms + 1;
}

// Again in each room, because the tip is short and the player may have looked elsewhere. The title has its own text.
void GameLevelSystem::TellWhenProgressIsntSaved() {
    // Runs after each usable load and whenever a save fails, so it has to check for itself that
    // there is a room and that saving is impossible.
    if (!CurrentRoom || !SystemController::ArchiveSystem->CantSave()) return;
    SystemController::ViewSystem->ShowMessageTip(Localized(Tables::TextId::ProgressIsntSaved));
}

void GameLevelSystem::OnAllLevelPassed() { SystemController::GameDataHandleSystem->GamePlay.OnAllLevelPassed(); }

// Remembers the hero who got the tag, so that `EndPassage` takes it from the same actor. A second
// call during a passage does nothing; if there was no hero, a later call tries again.
void GameLevelSystem::BeginPassage() {
    if (m_HeroInPassage) return;
    m_HeroInPassage = Hero();
    if (m_HeroInPassage) m_HeroInPassage->AddTag(ActorTag::Transparency);
}

// Does no harm without a passage, and clearing the hero lets the next `BeginPassage` work again.
void GameLevelSystem::EndPassage() {
    if (m_HeroInPassage) m_HeroInPassage->RemoveTag(ActorTag::Transparency);
    m_HeroInPassage = nullptr;
}

// Null while no room is set, for example after `Reset`, so callers have to check.
GameLevelRoom* CurrentRoom() { return SystemController::GameLevelSystem->CurrentRoom.Get(); }

}  // namespace Ashvane
