#pragma once

#include "battle/ControlLock.h"
#include "core/Fwd.h"
#include "core/systems/SystemController.h"
#include "engine/loop/Routine.h"
#include "engine/render/Renderer.h"
#include "levels/objects/InteractiveObject.h"
#include "ui/PositionNotifier.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

// A reward that opens a screen to choose from. The screen ends it and tells the room; until then it stays.
class RewardObject : public InteractiveObject {
public:
    Engine::Ref<Engine::Renderer> TargetMeshRenderer;

    void Dissolve();  // once a choice is made
    void GiveUp();    // there is nothing to choose from: it counts as taken, and the player has his control back
    void ReleaseControl() { m_Control.Release(); }  // the screen is there, and holds the player itself

    ObjectType GetObjectType() const override { return ObjectType::Operation; }
    bool IsDestroyWhenInteractive() const override { return false; }
    bool IsLevelReward() const override { return true; }

protected:
    void OnStart() override;
    void OnDestroy() override { ReleaseControl(); }

    // The player has no control from now on, until the screen is there.
    template <class TView, class TReward>
    void OpenScreen(ViewFactory::ViewId viewId, void (TView::*setReward)(TReward&)) {
        m_Control.Hold();
        SystemController::ViewSystem->Get<TView>(
            viewId, Engine::BindClosure<TView*>(*this, [this, setReward](TView* view) {
                view != nullptr ? (view->*setReward)(static_cast<TReward&>(*this)) : GiveUp();
            }));
    }

    virtual std::vector<Engine::Ref<Engine::Renderer>> DissolvedRenderers() const { return {TargetMeshRenderer}; }

private:
    void Leave();

    ControlLock m_Control{InputSystem::ControlType::UIView};
};

}  // namespace Ashvane
