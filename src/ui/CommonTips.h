#pragma once

#include <string>

#include "engine/animation/Fwd.h"
#include "engine/base/Ref.h"
#include "engine/loop/Routine.h"
#include "engine/ui/Fwd.h"
#include "ui/ViewBase.h"

namespace Ashvane {

// A short message that closes by itself: see `ViewSystem::ShowMessageTip`.
class CommonTips : public ViewBase {
public:
    CommonTips(ViewFactory::ViewId viewId, Engine::SceneObject& root);

    // Call it right before the tip is shown. While the tip is shown, the new text stays for the rest of its animation.
    void SetTipsContent(std::string content);

    ViewType ReturnType() const override { return ViewType::Tip; }

private:
    static Engine::Routine HandleClose(Engine::Ref<CommonTips> tip);

    Engine::Ref<Engine::Animator> m_ViewAnimator;
    Engine::Ref<Engine::Text> m_TextContent;
};

}  // namespace Ashvane
