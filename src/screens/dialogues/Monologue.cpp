#include "core/time/TimeDefine.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "screens/dialogues/DialogBase.h"

namespace Ashvane {

// What the hero says to himself while he goes on.
class Monologue : public DialogBase {
public:
    Monologue(ViewFactory::ViewId viewId, Engine::SceneObject& root)
        : DialogBase(viewId, root),
          m_ImageTextContentBg(Find<Engine::Image>("Content")),
          m_TextContent(Find<Engine::Text>("Content/Text_Content")) {}

    ViewType ReturnType() const override { return ViewType::Tip; }

protected:
    void OnShow() override {
        m_ImageTextContentBg.Object().SetActive(false);  // until its words are there
        DialogBase::OnShow();
    }
    void OnHide() override { StopPrinting(); }  // the voice is heard to its end

    Engine::Routine PrintDialogText(std::string content) override {
        constexpr float UsualLength = 1.75f, Margin = 50;
        const float length = Sentence().ViewTimeLength == 0 ? UsualLength : Sentence().ViewTimeLength;
        m_TextContent.Content = content;
        m_ImageTextContentBg.Object().SetActive(true);
        FitBubble(m_ImageTextContentBg, m_TextContent, Margin);
        co_yield Engine::Wait::Frame();
        if (length > 0) co_yield TimeDefine::GetSeconds(length);
        OnSentencePrintOver();
    }

private:
    Engine::Image& m_ImageTextContentBg;  // the bubble
    Engine::Text& m_TextContent;
};

SCREEN(Monologue, Monologue);

}  // namespace Ashvane
