#include <algorithm>

#include "core/time/TimeDefine.h"
#include "engine/base/Text.h"
#include "engine/loop/Time.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "screens/dialogues/DialogBase.h"

namespace Ashvane {

// The hero thinks aloud at the edge of the screen, letter by letter, while he goes on.
class TranslucencePaintingAside : public DialogBase {
public:
    TranslucencePaintingAside(ViewFactory::ViewId viewId, Engine::SceneObject& root)
        : DialogBase(viewId, root),
          m_ImageTextContentBg(Find<Engine::Image>("Content")),
          m_TextContent(Find<Engine::Text>("Content/Text_Content")) {}

    ViewType ReturnType() const override { return ViewType::Tip; }

protected:
    void OnShow() override {
        m_ImageTextContentBg.Object().SetActive(false);  // until its first letter is there
        DialogBase::OnShow();
    }

    Engine::Routine PrintDialogText(std::string content) override {
        constexpr float LeastLength = 5.25f, Margin = 75;
        const float began = Engine::Time::Now();
        m_TextContent.Content.clear();
        m_ImageTextContentBg.Object().SetActive(true);
        while (m_TextContent.Content != content) {
            const float passed = Engine::Time::Now() - began;
            m_TextContent.Content = Engine::Utf16::First(content, 1 + int(passed * PrintSpeed));
            FitBubble(m_ImageTextContentBg, m_TextContent, Margin);
            co_yield Engine::Wait::Frame();
        }
        const float length = std::max(float(Engine::Utf16::Length(content)) / PrintSpeed, LeastLength);
        const float left = began + length - Engine::Time::Now();
        if (left > 0) co_yield TimeDefine::GetSeconds(left);
        OnSentencePrintOver();
    }

private:
    Engine::Image& m_ImageTextContentBg;  // the bubble
    Engine::Text& m_TextContent;
};

SCREEN(TranslucencePaintingAside, TranslucencePaintingAside);

}  // namespace Ashvane
