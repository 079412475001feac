#include "ui/SceneLoadSystem.h"

#include <utility>

#include <fmt/format.h>

#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "core/assets/AddressableUtility.h"
#include "core/helpers/GlobalDefine.h"
#include "core/systems/SystemController.h"
#include "data/ArchiveSystem.h"
#include "data/DataTableSystem.h"
#include "engine/base/Guard.h"
#include "engine/base/Log.h"
#include "levels/DramaPlayer.h"
#include "levels/GameLevelSystem.h"
#include "levels/RoomStartPoint.h"
#include "ui/GameEvents.h"
#include "ui/transitions/BlackMaskSchema.h"
#include "ui/transitions/RebirthMoment.h"
#include "ui/transitions/RebirthSchema.h"
#include "ui/transitions/TimeLineSchema.h"

namespace Ashvane {

SceneLoadSystem::SceneLoadSystem() = default;
SceneLoadSystem::~SceneLoadSystem() = default;

void SceneLoadSystem::Start() {
    AddRebirthMoment();
    SystemBase::Start();
}

bool SceneLoadSystem::LoadLevel(int levelRoomId, bool isRebirth, Callback callback) {
    const auto refuse = [&](std::string_view why) {
        Engine::Log::Write(Engine::LogLevel::Error, fmt::format("Room {} can't be loaded: {}", levelRoomId, why));
        return false;
    };
    if (m_IsLoading) return refuse("another one is on its way");
    const Tables::LevelRoom* const room = Table().LevelRoomByID.Find(levelRoomId);
    if (room == nullptr) return refuse("the table has no such row");
    if (!AddressableUtility::AddressableResourceExists(room->SceneRes)) {
        return refuse(fmt::format("there is no scene \"{}\"", room->SceneRes));
    }
    m_IsLoading = true;
    m_LastSchema = std::exchange(m_Schema, ChooseSchema(levelRoomId, isRebirth));
    m_Schema->Start(levelRoomId, std::move(callback));
    return true;
}

std::unique_ptr<ILevelLoadSchema> SceneLoadSystem::ChooseSchema(int levelRoomId, bool isRebirth) {
    if (isRebirth) return std::make_unique<RebirthSchema>();
    const PlayerActor* const hero = Hero();
    const bool leavesHub = levelRoomId != GlobalDefine::HomeLevelID &&
                           SystemController::GameLevelSystem->CurGameLevelID == GlobalDefine::HomeLevelID;
    if (!leavesHub || hero == nullptr) return std::make_unique<BlackMaskSchema>();
    SystemController::ArchiveSystem->GetNowUserArchive().IsNotFirstJump = true;
    return std::make_unique<TimeLineSchema>(hero->RoleConfig().JumpTimeline, hero->RoleConfig().FallTimeline);
}

Engine::SceneLoad SceneLoadSystem::LoadScene(int levelRoomId) {
    const Tables::LevelRoom* const room = Table().LevelRoomByID.Find(levelRoomId);
    if (room == nullptr) return {};
    m_LoadHandle = Engine::LoadScene(room->SceneRes);
    return m_LoadHandle;
}

Engine::Routine SceneLoadSystem::LoadListen() {
    while (!m_LoadHandle.Failed() && !m_LoadHandle.Activate()) co_yield Engine::Wait::Frame();
}

void SceneLoadSystem::SetUpRoom(int levelRoomId, const Callback& callback) {
    Engine::Guard::Run([&] { callback(levelRoomId, *LoadedScene()); });
}

void SceneLoadSystem::SetLocalPlayerTrans(bool reborn, Engine::Listener<> bornCalback) {
    Engine::Vector3 position;
    float yaw = 0;
    GameLevelSystem& levels = *SystemController::GameLevelSystem;
    if (levels.CurrentRoom && levels.CurrentRoom->StartPoint) {
        const RoomStartPoint& start = *levels.CurrentRoom->StartPoint;
        position = start.BornPosition();
        if (start.direction == Tables::EntranceDir::RightSide) yaw = 90;
    } else if (levels.CurLevelLoadMode == LevelRoomLoadMode::ArchiveRestore) {
        const Arhive::Vector3& saved = SystemController::ArchiveSystem->GetNowUserArchive().RolePosition;
        position = {saved.X, saved.Y, saved.Z};
    }
    LocalPlayerSystem& players = *SystemController::LocalPlayerSystem;
    if (PlayerActor* const hero = players.GetPlayerRole(); reborn && hero != nullptr) {
        DramaPlayer::TryTriggerDrama(Tables::DramaTriggerType::BackSafetyWhenDeath, hero->RoleID());
        hero->Born(position, {}, true);
        bornCalback();
    } else {
        players.SpawnLocalPlayerRole(position, yaw, std::move(bornCalback));
    }
    players.SetPlayerRoleActive(true);
}

void SceneLoadSystem::Finish() {
    m_IsLoading = false;
    if (LoadedScene() == nullptr) return LoadFailedEvent.Invoke();
    EventDispatcher<GameEvent::LevelLoadCompleted>::Invoke({});
}

}  // namespace Ashvane
