#pragma once

#include "engine/base/Listener.h"
#include "engine/ui/Text.h"
#include "levels/IChallengeCountDown.h"

namespace Ashvane {

// The seconds that are left in a challenge.
class ChallengeCountDownView : public IChallengeCountDown {
public:
    ChallengeCountDownView(ViewFactory::ViewId viewId, Engine::SceneObject& root);

    ViewType ReturnType() const override { return ViewType::Tip; }
    Engine::Listener<int> GetTimeChangedCallback() override {
        return Engine::Bind<&ChallengeCountDownView::OnTimeChanged>(*this);
    }
    void OnTimeChanged(int remainTime);  // hides itself below 1

private:
    Engine::Text& m_textCountDown;
};

}  // namespace Ashvane
