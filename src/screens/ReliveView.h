#pragma once

#include "battle/ControlLock.h"
#include "ui/ViewBase.h"

namespace Ashvane {

// Lets the player choose whether the dead hero uses another life, for which a video is shown.
class ReliveView : public ViewBase {
public:
    ReliveView(ViewFactory::ViewId viewId, Engine::SceneObject& root);

    ViewType ReturnType() const override { return ViewType::PersistentPanel; }

protected:
    void OnShow() override { m_Lock.Hold(); }
    void OnHide() override { m_Lock.Release(); }

private:
    void OnSureButtonClick();
    void OnCancelButtonClick();
    void PlayVideoResult(bool result);

    ControlLock m_Lock{InputSystem::ControlType::Relive};
};

}  // namespace Ashvane
