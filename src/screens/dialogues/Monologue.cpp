#include "core/time/TimeDefine.h"
#include "engine/base/Text.h"
#include "screens/dialogues/BubbleDialog.h"

namespace Ashvane {

// The hero speaks to himself. Sentences appear whole, and the voice plays to its end.
class Monologue : public BubbleDialog {
public:
    using BubbleDialog::BubbleDialog;

protected:
    bool IsVoiceCutOff() const override { return false; }

    Engine::Routine PrintDialogText(std::string content) override {
        constexpr float UsualLength = 1.75f, Margin = 50;
        const float length = Sentence().ViewTimeLength == 0 ? UsualLength : Sentence().ViewTimeLength;
        SetWords(content, Engine::Utf16::Length(content), Margin);
        co_yield Engine::Wait::Frame();
        if (length > 0) co_yield TimeDefine::GetSeconds(length);
        OnSentencePrintOver();
    }
};

SCREEN(Monologue, Monologue);

}  // namespace Ashvane
