#pragma once

#include "engine/ui/Fwd.h"
#include "screens/dialogues/DialogBase.h"

namespace Ashvane {

// Text in a bubble above the battle screen; the player can go on playing. While another panel covers the bubble, the
// sentence waits, and then it starts again. Only the rebirth screen leaves room for it: the hero's last words end
// there.
class BubbleDialog : public DialogBase {
public:
    BubbleDialog(ViewFactory::ViewId viewId, Engine::SceneObject& root);

    ViewType ReturnType() const override { return ViewType::Tip; }
    bool GoesOnWithoutRoom() const override;

protected:
    void OnShow() override;
    void OnHide() override;

    // Shows the first `letters` characters of a sentence. `margin` is added to the width of the text for the bubble.
    void SetWords(const std::string& sentence, int letters, float margin);

private:
    void GiveWay();

    bool m_Waits = false;
    Engine::Image& m_ImageTextContentBg;  // the bubble's background
    Engine::Text& m_TextContent;          // its width is the most that a line may have
};

}  // namespace Ashvane
