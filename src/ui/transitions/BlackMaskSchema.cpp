/*
 * Changes rooms behind the loading screen. Loading requests the screen, waits until LoadAllow
 * arrives, loads the scene, and then sets up the room and places the player. Finish announces
 * LoadFinish, and the LoadingViewFinish that answers it ends the transition in the scene system.
 * If there is no screen, the schema gives both of the screen's answers itself, so the same path
 * runs to its end.
 */
#include "ui/transitions/BlackMaskSchema.h"

#include "core/systems/SystemController.h"
#include "core/time/Task.h"
#include "core/time/TimeDefine.h"
#include "ui/LoadingView.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

void BlackMaskSchema::Start(int levelRoomId, SceneLoadSystem::Callback callback) {
    Task::Create(Loading(levelRoomId, std::move(callback)));
}

Engine::Routine BlackMaskSchema::Loading(int levelRoomId, SceneLoadSystem::Callback callback) {
    SceneLoadSystem& scenes = *SystemController::SceneLoadSystem;
    // Both listeners are in place before the screen is requested, so an answer given at once isn't
    // missed.
    EventDispatcher<GameEvent::LoadAllow>::AddListener(Engine::Bind<&BlackMaskSchema::OnLoadAllow>(*this));
    EventDispatcher<GameEvent::LoadingViewFinish>::AddListener(
        Engine::Bind<&BlackMaskSchema::OnLoadingViewFinish>(*this));
    SystemController::ViewSystem->Get<LoadingView>(ViewFactory::ViewId::Loading,
                                                   Engine::Bind<&BlackMaskSchema::ShowLoading>(*this));
    while (!m_LoadAllow) co_yield TimeDefine::GetSeconds(0.1f);

    scenes.LoadScene(levelRoomId);
    co_yield Engine::Wait::For(scenes.LoadListen());
    // After a failed load there is no room to set up and no player to place, so the room's
    // callback isn't handed on and the screen is closed directly.
    if (scenes.LoadedScene() == nullptr) co_return Finish();
    scenes.AfterNewSceneLoadedEvent.Invoke();
    scenes.SetUpRoom(levelRoomId, callback);
    scenes.SetLocalPlayerTrans(false, Engine::Bind<&BlackMaskSchema::OnPlayerSet>(*this));
}

// Shown by its id, the loading screen replaces any screen that is still being loaded.
void BlackMaskSchema::ShowLoading(LoadingView* view) {
    if (view != nullptr) return SystemController::ViewSystem->Show(ViewFactory::ViewId::Loading);
    // Without a screen nobody would raise LoadAllow, and Loading would wait forever. The second
    // flag makes Finish complete the transition on its own.
    m_LoadAllow = m_IsUnseen = true;
}

void BlackMaskSchema::OnPlayerSet() {
    SystemController::SceneLoadSystem->AfterSetPlayerEvent.Invoke();
    Finish();
}

void BlackMaskSchema::Finish() {
    EventDispatcher<GameEvent::LoadFinish>::Invoke({});
    if (m_IsUnseen) OnLoadingViewFinish({});
}

void BlackMaskSchema::OnLoadingViewFinish(const GameEvent::LoadingViewFinish&) {
    EventDispatcher<GameEvent::LoadingViewFinish>::RemoveListener(
        Engine::Bind<&BlackMaskSchema::OnLoadingViewFinish>(*this));
    SceneLoadSystem& scenes = *SystemController::SceneLoadSystem;
    ViewSystem& views = *SystemController::ViewSystem;
    const bool isCovered = views.NowPanel() != nullptr && views.NowPanel()->ViewId == ViewFactory::ViewId::Loading;
    // After a failed load the loading screen may still be the current panel with no new room
    // behind it, so the previous panel is brought back. If another panel has taken its place, that
    // one stays.
    if (scenes.LoadedScene() == nullptr && isCovered) views.BackPrePanel();
    scenes.Finish();
}

}  // namespace Ashvane
