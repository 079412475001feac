#pragma once

#include "battle/ControlLock.h"
#include "core/systems/SystemController.h"
#include "engine/base/Guard.h"
#include "engine/render/Renderer.h"
#include "levels/objects/InteractiveObject.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

// A reward that opens a screen with a choice. The object stays until the screen removes it and tells the room.
class RewardObject : public InteractiveObject {
public:
    Engine::Ref<Engine::Renderer> TargetMeshRenderer;

    void Dissolve();  // fades the object out after the choice
    void GiveUp();    // for a reward without any choice: it counts as taken, and the player's control returns
    void ReleaseControl() { m_Control.Release(); }  // call it once the screen is shown and holds its own lock

    ObjectType GetObjectType() const override { return ObjectType::Operation; }
    bool IsDestroyWhenInteractive() const override { return false; }
    bool IsLevelReward() const override { return true; }

protected:
    void OnStart() override;
    void OnDestroy() override { ReleaseControl(); }

    // Opens the reward's screen. The player's control is locked until the screen is shown. The reward is given up when
    // there is no such screen, or filling it fails.
    template <class TView, class TReward>
    void OpenScreen(ViewFactory::ViewId viewId, void (TView::*setReward)(TReward&)) {
        m_Control.Hold();
        const auto fill = [this, setReward](TView* view) {
            const auto set = [&] { (view->*setReward)(static_cast<TReward&>(*this)); };
            if (view == nullptr || !Engine::Guard::Run(set)) GiveUp();
        };
        SystemController::ViewSystem->Get<TView>(viewId, Engine::BindClosure(*this, fill));
    }

    virtual std::vector<Engine::Ref<Engine::Renderer>> DissolvedRenderers() const { return {TargetMeshRenderer}; }

private:
    void Leave();

    ControlLock m_Control{InputSystem::ControlType::UIView};
};

}  // namespace Ashvane
