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
    m_ImageTextContentBg.Object().SetActive(false);  // hidden until there is text
    MonoManager::Instance().UnRegisterUpdate(Engine::Bind<&BubbleDialog::GiveWay>(*this));
    MonoManager::Instance().RegisterUpdate(Engine::Bind<&BubbleDialog::GiveWay>(*this));
    m_Waits = true;  // so that the first `GiveWay` starts the text
    GiveWay();
}

void BubbleDialog::OnHide() {
    MonoManager::Instance().UnRegisterUpdate(Engine::Bind<&BubbleDialog::GiveWay>(*this));
    DialogBase::OnHide();
}

// The first words in the hub are triggered above the rebirth screen, too, but wait for the hub.
bool BubbleDialog::GoesOnWithoutRoom() const {
    const ViewBase* const panel = SystemController::ViewSystem->NowPanel();
    return panel != nullptr && panel->ViewId == ViewFactory::ViewId::RebirthLoading && HasBegun();
}

void BubbleDialog::GiveWay() {
    using enum ViewFactory::ViewId;
    const ViewBase* const panel = SystemController::ViewSystem->NowPanel();
    // Covered by another panel, or by a cut-scene, which hides the battle screen.
    const bool isCovered =
        panel != nullptr && panel->Root.Active() != (panel->ViewId == GameMain) && !GoesOnWithoutRoom();
    const float size = isCovered ? 0 : 1;
    if (Root.GetTransform().LocalScale().x != size) Root.GetTransform().SetLocalScale({size, size, size});
    // While the camera shows a boss, the loading screen is still the current panel. The text must go on then, because
    // the camera waits for its end.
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
