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
    GiveWay();
    DialogBase::OnShow();
}

void BubbleDialog::OnHide() {
    MonoManager::Instance().UnRegisterUpdate(Engine::Bind<&BubbleDialog::GiveWay>(*this));
    DialogBase::OnHide();
}

void BubbleDialog::GiveWay() {
    const ViewBase* const panel = SystemController::ViewSystem->NowPanel();
    const bool isInPlay = panel == nullptr || (panel->Root.Active() && panel->ViewId == ViewFactory::ViewId::GameMain);
    const float size = isInPlay ? 1 : 0;  // other panels and cut-scenes have words of their own
    if (Root.GetTransform().LocalScale().x != size) Root.GetTransform().SetLocalScale({size, size, size});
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
