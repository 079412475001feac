#pragma once

#include "engine/base/Listener.h"
#include "engine/ui/Text.h"
#include "levels/IChallengeCountDown.h"

namespace Ashvane {

// The remaining seconds of a challenge.
class ChallengeCountDownView : public IChallengeCountDown {
public:
    ChallengeCountDownView(ViewFactory::ViewId viewId, Engine::SceneObject& root);

    ViewType ReturnType() const override { return ViewType::Tip; }
    Engine::Listener<int> GetTimeChangedCallback() override {
        return Engine::Bind<&ChallengeCountDownView::OnTimeChanged>(*this);
    }
    void OnTimeChanged(int remainTime);  // below 1 the screen hides itself

private:
    Engine::Text& m_TextCountDown;
};

}  // namespace Ashvane
