#include "ui/MeetBossDirector.h"

#include <fmt/format.h>

#include <algorithm>
#include <memory>
#include <vector>

#include "actors/MonsterActor.h"
#include "actors/PlayerActor.h"
#include "battle/ControlLock.h"
#include "battle/LocalPlayerSystem.h"
#include "battle/MonsterSpawnSystem.h"
#include "cameras/CameraSystem.h"
#include "core/assets/AddressDefine.h"
#include "core/assets/AddressableUtility.h"
#include "core/assets/CurveScriptObject.h"
#include "core/time/Task.h"
#include "core/time/TimeDefine.h"
#include "engine/behaviour/TreeOwner.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/loop/Time.h"
#include "engine/render/Camera.h"
#include "levels/DramaPlayer.h"
#include "levels/GameLevelRoom.h"
#include "levels/GameLevelSystem.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

// The state of the current meeting.
struct BossMeeting {
    std::vector<Engine::Curve> CameraTranslateCurves;  // to the boss, and back to the hero
    std::shared_ptr<Task> CmTranslateTask;
    std::shared_ptr<Task> ZoomTask;
    float Way = 0;  // position of the view: 0 at the hero, 1 at the boss
    ControlLock Lock{InputSystem::ControlType::PlayerPerformance};
};

namespace {

using Engine::Ref;
using Engine::Wait;

constexpr float WordsDelay = 1.5f;      // seconds after the boss has appeared
constexpr float CloseFieldOfView = 13;  // degrees: the boss is nearly half as high as the picture

MonsterActor* FindBoss() {
    for (const Ref<MonsterActor>& monster : SystemController::MonsterSpawnSystem->AllMonsters()) {
        if (monster && monster->IsBoss()) return monster.Get();
    }
    return nullptr;
}

void TellBoss(const Ref<MonsterActor>& boss, std::string_view event) {
    if (boss && boss->GetBehaviorTree().Tree() != nullptr) boss->GetBehaviorTree().SendEvent(event);
}

void Begin(bool isRevert) {
    BossMeeting& meeting = Engine::PerWorld<BossMeeting>();
    const std::vector<Engine::Curve>& curves = meeting.CameraTranslateCurves;
    const std::size_t way = isRevert ? 1 : 0;
    meeting.CmTranslateTask =
        Task::Create(MeetBossDirector::TranslateCamera(way < curves.size() ? curves[way] : Engine::Curve(), isRevert));
}

void GoThere(CurveScriptObject* curves) {
    Engine::PerWorld<BossMeeting>().CameraTranslateCurves =
        curves != nullptr ? curves->Curve : std::vector<Engine::Curve>();
    AddressableUtility::Release(curves);
    Begin(false);
}

void GoBack() { Begin(true); }

// The camera keeps its distance and zooms in on the boss, also during the dialogue.
Engine::Routine Zoom(Ref<GameLevelRoom> room) {
    for (; room; co_yield Wait::Frame()) {
        Engine::Camera* const camera = SystemController::CameraSystem->GetPlayerCamera();
        const float way = Engine::Clamp01(Engine::PerWorld<BossMeeting>().Way);
        if (camera != nullptr) camera->Zoom(Engine::Lerp(camera->FieldOfView, CloseFieldOfView, way));
    }
}

void BeginMeeting(const Ref<GameLevelRoom>& room) {
    BossMeeting& meeting = Engine::PerWorld<BossMeeting>();
    meeting.Lock.Hold();
    meeting.Way = 0;
    meeting.ZoomTask = Task::Create(Zoom(room));
}

void End(const Ref<MonsterActor>& boss, const Ref<GameLevelRoom>& room) {
    if (PlayerActor* const hero = Hero()) {
        SystemController::CameraSystem->SetTargetAndFollow(hero->GetTransform());
    }
    BossMeeting& meeting = Engine::PerWorld<BossMeeting>();
    if (meeting.ZoomTask != nullptr) meeting.ZoomTask->Interrupt();
    meeting.Lock.Release();
    TellBoss(boss, "BossAction");
    if (room) SystemController::ViewSystem->Show(ViewFactory::ViewId::GameMain);
}

// Moves the camera along the curve: at 0 the hero is in the middle of the picture, at 1 the boss.
Engine::Routine MoveView(Ref<Engine::VirtualCamera> camera, Engine::Curve way, Engine::Vector3 hero,
                         Engine::Vector3 boss) {
    const Engine::Vector3 whole{boss.x - hero.x, 0, boss.z - hero.z};
    for (float time = 0; camera && time < way.LastTime(); co_yield Wait::Frame()) {
        time += Engine::Time::Delta();
        if (time < way.FirstTime()) continue;
        Engine::PerWorld<BossMeeting>().Way = way(time);
        camera->Warp(hero + whole * way(time) + camera->FollowOffset, camera->GetTransform().Rotation());
    }
}

}  // namespace

bool MeetBossDirector::CheckBossDrama() {
    const GameLevelRoom* const room = CurrentRoom();
    if (room == nullptr || room->LevelData == nullptr || room->LevelData->LevelType != Tables::LevelType::Boss)
        return false;
    const int chapter = SystemController::GameLevelSystem->CurChapterID;
    AddressableUtility::LoadObject(fmt::format("{}{}", AddressDefine::CameraMoveToBossCurvePrefix, chapter),
                                   Engine::Bind<&GoThere>());
    return true;
}

Engine::Routine MeetBossDirector::TranslateCamera(Engine::Curve animationCurve, bool isRevert) {
    const Ref<GameLevelRoom> room = CurrentRoom();
    Ref<MonsterActor> boss;
    do {
        co_yield Wait::Frame();
        boss = FindBoss();
    } while (!boss && room);

    const Ref<PlayerActor> hero = Hero();
    const Ref<Engine::VirtualCamera> camera = SystemController::CameraSystem->GetPlayerVirtualCamera();
    if (boss && hero && camera) {
        if (!isRevert) BeginMeeting(room);
        camera->Follow = camera->LookAt = nullptr;
        co_yield Wait::For(MoveView(camera, animationCurve, hero->Position(), boss->Position()));
    }
    if (!isRevert && boss) {
        TellBoss(boss, "BossBorn");
        co_yield TimeDefine::GetSeconds(WordsDelay);
        if (boss) {
            DramaPlayer::TryTriggerDrama(Tables::DramaTriggerType::MonsterID, Engine::Bind<&GoBack>(), boss->ID, -1,
                                         false);
            co_return;
        }
    }
    End(boss, room);
}

}  // namespace Ashvane
