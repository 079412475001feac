#pragma once

#include "engine/base/Listener.h"
#include "engine/ui/Text.h"
#include "ui/ViewBase.h"

namespace Ashvane {

// The seconds that are left in a challenge.
class ChallengeCountDownView : public ViewBase {
public:
    ChallengeCountDownView(ViewFactory::ViewId viewId, Engine::SceneObject& root);

    ViewType ReturnType() const override { return ViewType::Tip; }
    Engine::Listener<int> GetTimeChangedCallback() {
        return Engine::Bind<&ChallengeCountDownView::OnTimeChanged>(*this);
    }
    void OnTimeChanged(int remainTime);  // hides itself below 1

private:
    Engine::Text& m_textCountDown;
};

}  // namespace Ashvane
