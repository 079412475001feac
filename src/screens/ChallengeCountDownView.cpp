#include "screens/ChallengeCountDownView.h"

#include "core/systems/SystemController.h"
#include "engine/ui/RectTransform.h"
#include "ui/PositionNotifyManager.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

SCREEN(ChallengeCountDown, ChallengeCountDownView);

ChallengeCountDownView::ChallengeCountDownView(ViewFactory::ViewId viewId, Engine::SceneObject& root)
    : IChallengeCountDown(viewId, root), m_TextCountDown(Find<Engine::Text>("Text_CountDown")) {
    PositionNotifyManager* const signs = PositionNotifyManager::Instance();
    if (signs != nullptr) signs->KeepClear.emplace_back(Engine::RectTransform::Of(&m_TextCountDown.GetTransform()));
}

void ChallengeCountDownView::OnTimeChanged(int remainTime) {
    m_TextCountDown.Content = std::to_string(remainTime);
    if (remainTime < 1) SystemController::ViewSystem->Hide(*this);
}

}  // namespace Ashvane
