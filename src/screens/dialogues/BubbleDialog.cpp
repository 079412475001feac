#include "screens/dialogues/BubbleDialog.h"

#include <algorithm>

#include "core/systems/SystemController.h"
#include "core/time/MonoManager.h"
#include "engine/base/Text.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

BubbleDialog::BubbleDialog(ViewFactory::ViewId viewId, Engine::SceneObject& root)
    : DialogBase(viewId, root),
      m_ImageTextContentBg(Find<Engine::Image>("Content")),
      m_TextContent(Find<Engine::Text>("Content/Text_Content")) {}

void BubbleDialog::OnShow() {
    m_ImageTextContentBg.Object().SetActive(false);  // until there are words
    MonoManager::Instance().UnRegisterUpdate(Engine::Bind<&BubbleDialog::GiveWay>(*this));
    MonoManager::Instance().RegisterUpdate(Engine::Bind<&BubbleDialog::GiveWay>(*this));
    m_Waits = true;  // until the first look at the panel
    GiveWay();
}

void BubbleDialog::OnHide() {
    MonoManager::Instance().UnRegisterUpdate(Engine::Bind<&BubbleDialog::GiveWay>(*this));
    DialogBase::OnHide();
}

void BubbleDialog::GiveWay() {
    using enum ViewFactory::ViewId;
    const ViewBase* const panel = SystemController::ViewSystem->NowPanel();
    // By another panel, or by a cut-scene, which hides the battle screen.
    const bool isCovered = panel != nullptr && panel->Root.Active() != (panel->ViewId == GameMain);
    const float size = isCovered ? 0 : 1;
    if (Root.GetTransform().LocalScale().x != size) Root.GetTransform().SetLocalScale({size, size, size});
    // The loading screen is still the panel while the camera shows a boss, and the camera waits for the last word.
    const bool waits = isCovered && panel->ViewId != Loading;
    if (m_Waits == waits) return;
    m_Waits = waits;
    waits ? StopPrinting() : StartPrinting();
}

void BubbleDialog::SetWords(const std::string& sentence, int letters, float margin) {
    m_TextContent.Content = Engine::Utf16::First(sentence, letters);
    m_TextContent.ToCome.clear();
    m_ImageTextContentBg.Object().SetActive(true);
    const float width = std::min(m_TextContent.Preferred().x, m_TextContent.Area().Width);
    m_TextContent.ToCome = sentence.substr(m_TextContent.Content.size());
    Engine::RectTransform::Of(&m_ImageTextContentBg.GetTransform())->Size.x = width + margin;
}

}  // namespace Ashvane
