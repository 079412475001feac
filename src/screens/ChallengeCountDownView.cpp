/*
 * Writes the remaining time into its text whenever the callback from `GetTimeChangedCallback` is
 * called, and hides itself at the end. The rule's text is set once, on construction.
 */
#include "screens/ChallengeCountDownView.h"

#include "core/systems/SystemController.h"
#include "data/LocalizationSystem.h"
#include "engine/ui/RectTransform.h"
#include "ui/PositionNotifyManager.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

SCREEN(ChallengeCountDown, ChallengeCountDownView);

ChallengeCountDownView::ChallengeCountDownView(ViewFactory::ViewId viewId, Engine::SceneObject& root)
    : IChallengeCountDown(viewId, root), m_TextCountDown(Find<Engine::Text>("Text_CountDown")) {
    auto& textRule = Find<Engine::Text>("Text_Rule");
    textRule.Content = Localized(Tables::TextId::ChallengeRule);
    PositionNotifyManager* const signs = PositionNotifyManager::Instance();
    // The texts are complete without the manager; only the reserved areas are left out.
    if (signs == nullptr) return;
    for (const Engine::Text* const text : {&m_TextCountDown, &textRule}) {
        // Registers the rectangles of both texts in the manager's `KeepClear` list.
        signs->KeepClear.emplace_back(Engine::RectTransform::Of(&text->GetTransform()));
    }
}

void ChallengeCountDownView::OnTimeChanged(int remainTime) {
    m_TextCountDown.Content = std::to_string(remainTime);
    // At 1 the screen is still shown; 0 or less hides it.
    if (remainTime < 1) SystemController::ViewSystem->Hide(*this);
}

}  // namespace Ashvane
