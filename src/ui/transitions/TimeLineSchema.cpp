/*
 * Changes rooms behind two cut-scenes, a jump and a fall. The jump plays in the old room, and the
 * fall, loaded early and kept inactive, covers the loading of the new one. The callbacks set flags
 * that Loading checks each frame, and either cut-scene may be missing without stopping the
 * transition. The lock is taken when the jump's request is answered and released in Finish, which
 * both the successful and the failed path reach.
 */
#include "ui/transitions/TimeLineSchema.h"

#include "battle/LocalPlayerSystem.h"
#include "core/systems/SystemController.h"
#include "core/time/Task.h"
#include "engine/scene/Objects.h"
#include "kit/bridge/BISystem.h"
#include "ui/TimeLineSystem.h"
#include "ui/ViewSystem.h"
#include "ui/timelines/TimeLineInfo.h"

namespace Ashvane {

void TimeLineSchema::Start(int levelRoomId, SceneLoadSystem::Callback callback) {
    Task::Create(Loading(levelRoomId, std::move(callback)));
}

Engine::Routine TimeLineSchema::Loading(int levelRoomId, SceneLoadSystem::Callback callback) {
    SceneLoadSystem& scenes = *SystemController::SceneLoadSystem;
    TimeLineSystem& timelines = *SystemController::TimeLineSystem;
    // The fall is requested first, so that it can load while the jump plays and follow it without
    // a gap.
    timelines.Play(m_SecondTimeLineName, {}, {}, false, false, Engine::Bind<&TimeLineSchema::OnFallLoaded>(*this));
    timelines.Play(m_FirstTimeLineName, {}, {}, true, false, Engine::Bind<&TimeLineSchema::OnJumpLoaded>(*this));
    while (!m_FirstTimelineFinished || !m_SecondTimeLineAnswered) co_yield Engine::Wait::Frame();

    SystemController::BISystem->SendGameEvent(GameEventType::TimelineFirstJump);
    if (m_SecondTimeLine) {
        m_SecondTimeLine->SetActive(true);
        // Added before Play, so that even a very short fall can't stop unnoticed and leave the
        // wait below without an end.
        m_SecondTimeLine->StoppedEvent.Add(Engine::Bind<&TimeLineSchema::OnFallStopped>(*this));
        m_SecondTimeLine->Play();
    }
    scenes.LoadScene(levelRoomId);
    co_yield Engine::Wait::For(scenes.LoadListen());

    SystemController::BISystem->SendGameEvent(GameEventType::FirstLoadingEnd);
    if (scenes.LoadedScene() != nullptr) scenes.AfterNewSceneLoadedEvent.Invoke();
    // The fall can repeat a loop for as long as the load takes. The soft skip lets the current
    // round play out and the rest follow, and the room is set up only after that.
    if (m_SecondTimeLine) m_SecondTimeLine->SoftSkipOne();
    while (m_SecondTimeLine && !m_SecondTimelineFinished) co_yield Engine::Wait::Frame();

    // Without a new room the hero and the main screen, both hidden in OnJumpLoaded, are brought
    // back here, and the transition ends without setting up a room.
    if (scenes.LoadedScene() == nullptr) {
        SystemController::LocalPlayerSystem->SetPlayerRoleActive(true);
        SystemController::ViewSystem->Show(ViewFactory::ViewId::GameMain);
        co_return Finish();
    }
    scenes.SetUpRoom(levelRoomId, callback);
    scenes.SetLocalPlayerTrans(false, Engine::Bind<&TimeLineSchema::OnPlayerSet>(*this));
}

void TimeLineSchema::OnJumpLoaded(TimeLineInfo* jump) {
    m_Lock.Hold();
    SystemController::ViewSystem->Hide(ViewFactory::ViewId::GameMain);
    SystemController::LocalPlayerSystem->SetPlayerRoleActive(false);
    m_FirstTimeLine = jump;
    // A jump that couldn't be loaded counts as finished, since no stop event will ever come for
    // it.
    m_FirstTimelineFinished = jump == nullptr;
    if (jump != nullptr) jump->StoppedEvent.Add(Engine::Bind<&TimeLineSchema::OnJumpStopped>(*this));
}

void TimeLineSchema::OnJumpStopped(int) {
    m_FirstTimelineFinished = true;
    m_FirstTimeLine->Destroy(false);
}

void TimeLineSchema::OnFallLoaded(TimeLineInfo* fall) {
    // Set even when the fall is none: Loading has to tell a failed request from one still under
    // way.
    m_SecondTimeLineAnswered = true;
    m_SecondTimeLine = fall;
    if (fall == nullptr) return;
    fall->SetActive(false);
    // The fall plays across the change of scenes, so its object must outlive the old room.
    Engine::Persist(fall->GetTimelinePlayer()->Object());
}

void TimeLineSchema::OnFallStopped(int) {
    m_SecondTimelineFinished = true;
    // The fall was made persistent, so it has to be removed explicitly once it has stopped.
    m_SecondTimeLine->Destroy(false);
}

void TimeLineSchema::OnPlayerSet() {
    SystemController::SceneLoadSystem->AfterSetPlayerEvent.Invoke();
    Finish();
}

void TimeLineSchema::Finish() {
    SystemController::SceneLoadSystem->Finish();
    m_Lock.Release();
}

}  // namespace Ashvane
