#pragma once

#include "engine/loop/Routine.h"
#include "ui/GameEvents.h"
#include "ui/transitions/ILevelLoadSchema.h"

namespace Ashvane {

class LoadingView;

// The normal transition, behind the loading screen. The two wait for each other: see `LoadingView`.
class BlackMaskSchema : public ILevelLoadSchema {
public:
    void Start(int levelRoomId, SceneLoadSystem::Callback callback) override;

private:
    Engine::Routine Loading(int levelRoomId, SceneLoadSystem::Callback callback);
    void ShowLoading(LoadingView* view);
    void OnLoadAllow(const GameEvent::LoadAllow&) { m_LoadAllow = true; }
    void OnPlayerSet();
    void Finish();  // tells the loading screen to close
    void OnLoadingViewFinish(const GameEvent::LoadingViewFinish&);

    bool m_LoadAllow = false;
    bool m_IsUnseen = false;  // the loading screen couldn't be shown
};

}  // namespace Ashvane
