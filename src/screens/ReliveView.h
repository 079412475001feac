#pragma once

#include "battle/ControlLock.h"
#include "ui/ViewBase.h"

namespace Ashvane {

// Asks the hero who has died whether he stands up again.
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
