/*
 * Shows a short text in a view sized to fit it and hides it when the animation ends.
 * SetTipsContent writes the text, sets the width and starts HandleClose. That routine checks the
 * animator each frame and holds a reference, since the tip may be destroyed while it waits.
 */
#include "ui/CommonTips.h"

#include <utility>

#include "core/systems/SystemController.h"
#include "core/time/Task.h"
#include "engine/animation/Animator.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

SCREEN(CommonTips, CommonTips);

CommonTips::CommonTips(ViewFactory::ViewId viewId, Engine::SceneObject& root)
    : ViewBase(viewId, root),
      m_ViewAnimator(&Find<Engine::Animator>("View")),
      m_TextContent(&Find<Engine::Text>("View/Text_Content")) {}

void CommonTips::SetTipsContent(std::string content) {
    constexpr float Margin = 60;  // canvas units on each side of the text
    m_TextContent->Content = std::move(content);
    // Measured after the text is set: a text 300 wide gives 300 + 2 * 60 = 420.
    Engine::RectTransform::Of(&m_ViewAnimator->GetTransform())->Size.x = m_TextContent->Preferred().x + 2 * Margin;
    Task::Create(HandleClose(this));
}

Engine::Routine CommonTips::HandleClose(Engine::Ref<CommonTips> tip) {
    const auto plays = [&] {
        const Engine::StateInfo state = tip->m_ViewAnimator->State();
        return state.Length > 0 && state.NormalizedTime < 1;
    };
    // A hidden tip's animation stands still.
    while (tip && tip->Root.Active() && plays()) co_yield Engine::Wait::Frame();
    if (tip) SystemController::ViewSystem->Hide(*tip);
}

}  // namespace Ashvane
