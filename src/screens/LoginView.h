#pragma once

#include "ui/ViewBase.h"

namespace Ashvane {

// The title screen. Its button logs in and begins the game.
class LoginView : public ViewBase {
public:
    LoginView(ViewFactory::ViewId viewId, Engine::SceneObject& root);

    ViewType ReturnType() const override { return ViewType::TempPanel; }

protected:
    void OnShow() override;

private:
    void ShowNotice();
    void OnBeginButtonClick();

    bool m_AlreadyClickBeginButton = false;
};

}  // namespace Ashvane
