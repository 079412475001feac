#include "levels/GameLevelSystem.h"

#include <algorithm>

#include "battle/InputSystem.h"
#include "battle/MusicSystem.h"
#include "core/helpers/GlobalDefine.h"
#include "core/systems/SystemController.h"
#include "data/ArchiveSystem.h"
#include "data/DataTableSystem.h"
#include "engine/scene/Scene.h"
#include "ui/SceneLoadSystem.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

void GameLevelSystem::Start() {
    EventDispatcher<GameEvent::LevelLoadCompleted>::AddListener(
        Engine::Bind<&GameLevelSystem::OnLevelLoadCompleted>(*this));
    SystemController::SceneLoadSystem->AfterSetPlayerEvent +=
        Engine::Bind<&GameLevelSystem::OnPlayerLoadIntoRoom>(*this);
    SystemBase::Start();
}

void GameLevelSystem::LoadInitialLevel(Ashvane::HomeBackMode mode) {
    const auto& chapters = SystemController::DataTableSystem->Table().Chapter;
    const auto first = std::ranges::find_if(chapters, &Tables::Chapter::IsFirstChapter);
    CurChapterID = first != chapters.end() ? first->ID : 0;
    HomeBackMode = mode;
    LoadLevel({.LevelId = GlobalDefine::HomeLevelID, .EntranceDir = Tables::EntranceDir::RightSide});
}

void GameLevelSystem::LoadLevel(const LevelLoadData& levelLoadData) {
    CurLevelLoadMode = LevelRoomLoadMode::Common;
    m_TargetLevelLoadData = levelLoadData;
    SystemController::SceneLoadSystem->LoadLevel(levelLoadData.LevelId, HomeBackMode == Ashvane::HomeBackMode::Reborn,
                                                 Engine::Bind<&GameLevelSystem::OnRoomSceneLoaded>(*this));
}

void GameLevelSystem::LoadLevelByArchive() {
    const Arhive::Level& saved = *SystemController::ArchiveSystem->GetNowUserArchive().LevelData;
    CurLevelLoadMode = LevelRoomLoadMode::ArchiveRestore;
    CurChapterID = saved.ChapterId;
    m_TargetLevelLoadData = {};
    SystemController::SceneLoadSystem->LoadLevel(saved.RoomID, false,
                                                 Engine::Bind<&GameLevelSystem::OnRoomSceneLoaded>(*this));
}

void GameLevelSystem::OnRoomSceneLoaded(int levelId, Engine::Scene& loadedScene) {
    CurGameLevelID = levelId;
    const std::vector<Engine::SceneObject*> roots = loadedScene.Roots();
    const auto gameplay = std::ranges::find(roots, "@Gameplay", &Engine::SceneObject::Name);
    if (gameplay == roots.end()) return;
    const Tables::LevelRoom& room = SystemController::DataTableSystem->Table().LevelRoomByID.At(levelId);
    CurrentRoom = &(*gameplay)->Add<GameLevelRoom>();
    CurrentRoom->InitData(room, m_TargetLevelLoadData.EntranceDir);
    SystemController::MusicSystem->SwitchMode(room.LevelType == Tables::LevelType::Home ? MusicMode::Home
                                                                                        : MusicMode::Battle);
}

void GameLevelSystem::OnPlayerLoadIntoRoom() {
    if (CurrentRoom) CurrentRoom->OnPlayerLoadIntoRoom();
    HomeBackMode = Ashvane::HomeBackMode::Normal;
}

void GameLevelSystem::OnLevelLoadCompleted(const GameEvent::LevelLoadCompleted&) {
    if (SystemController::InputSystem->GetPlayerControlState()) return;
    SystemController::ViewSystem->Show(ViewFactory::ViewId::GameMain);
}

}  // namespace Ashvane
