#pragma once

#include <string>

#include "battle/ControlLock.h"
#include "engine/animation/Fwd.h"
#include "engine/base/Ref.h"
#include "engine/loop/Routine.h"
#include "ui/GameEvents.h"
#include "ui/ViewBase.h"

namespace Ashvane {

// Covers one room and uncovers the next. It tells the transition with `GameEvent::LoadAllow` that nothing is seen any
// more, waits for its `GameEvent::LoadFinish`, and ends with `GameEvent::LoadingViewFinish`. Once begun it goes through
// with that, also when something else hides it.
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
    Engine::Routine Play(std::string state);  // as long as it is seen
    void OnLoadFinish(const GameEvent::LoadFinish&) { m_LoadFinish = true; }

    Engine::Ref<Engine::Animator> m_Animator;
    ControlLock m_Lock{InputSystem::ControlType::SceneLoad};
    bool m_LoadFinish = false;  // since it was shown
    bool m_IsShown = false;
    bool m_IsEntering = false;  // its part isn't over
};

}  // namespace Ashvane
