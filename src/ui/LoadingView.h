#pragma once

#include <string>

#include "battle/ControlLock.h"
#include "engine/animation/Fwd.h"
#include "engine/base/Ref.h"
#include "engine/loop/Routine.h"
#include "ui/GameEvents.h"
#include "ui/ViewBase.h"

namespace Ashvane {

// The loading screen between two rooms. It raises `GameEvent::LoadAllow` once it covers the screen, waits for
// `GameEvent::LoadFinish`, and raises `GameEvent::LoadingViewFinish` at its end. This sequence completes even when
// another screen hides it.
class LoadingView : public ViewBase {
public:
    LoadingView(ViewFactory::ViewId viewId, Engine::SceneObject& root);

    ViewType ReturnType() const override { return ViewType::PersistentPanel; }
    ViewFactory::ViewId WayBack() const override { return ViewFactory::ViewId::GameMain; }

protected:
    void OnShow() override;
    void OnHide() override;

private:
    Engine::Routine Enter();
    Engine::Routine Play(std::string state);  // ends early when the screen is hidden
    void OnLoadFinish(const GameEvent::LoadFinish&) { m_LoadFinish = true; }

    Engine::Ref<Engine::Animator> m_Animator;
    ControlLock m_Lock{InputSystem::ControlType::SceneLoad};
    bool m_LoadFinish = false;  // `GameEvent::LoadFinish` has come since the screen was shown
    bool m_IsShown = false;
    bool m_IsEntering = false;  // the sequence is running
};

}  // namespace Ashvane
