#pragma once

#include "engine/ui/Fwd.h"
#include "screens/dialogues/DialogBase.h"

namespace Ashvane {

// Words in a bubble over the battle screen, while the player goes on. While another panel covers the bubble, its
// sentence waits; afterwards it begins anew.
class BubbleDialog : public DialogBase {
public:
    BubbleDialog(ViewFactory::ViewId viewId, Engine::SceneObject& root);

    ViewType ReturnType() const override { return ViewType::Tip; }

protected:
    void OnShow() override;
    void OnHide() override;

    // Shows the beginning of a sentence. The bubble is wider than that by the margin.
    void SetWords(const std::string& sentence, int letters, float margin);

private:
    void GiveWay();

    bool m_Waits = false;
    Engine::Image& m_ImageTextContentBg;  // the bubble
    Engine::Text& m_TextContent;          // as wide as words may get
};

}  // namespace Ashvane
