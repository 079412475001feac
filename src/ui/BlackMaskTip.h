#pragma once

#include <string>
#include <string_view>

#include "engine/animation/Fwd.h"
#include "engine/base/Listener.h"
#include "engine/base/Ref.h"
#include "ui/ViewBase.h"

namespace Ashvane {

// The masks: states of the screen's animator.
struct BlackMaskType {
    static constexpr std::string_view ChangeRole = "mask01";
    static constexpr std::string_view NormalMask = "mask02";
    static constexpr std::string_view FadeIn = "FadeIn";    // covers the screen
    static constexpr std::string_view FadeOut = "FadeOut";  // uncovers it
    static constexpr std::string_view PlayerHurtMask = "PlayerHurt";
};

// Lays a short animation over everything else.
class BlackMaskTip : public ViewBase {
public:
    BlackMaskTip(ViewFactory::ViewId viewId, Engine::SceneObject& root);

    // The action comes once the mask has played, also when it can't be shown. Without `autoHide` the mask stays until
    // the end of a later one that has it.
    static void ShowBlackMask(std::string_view maskType, bool autoHide = true, Engine::Listener<> onCompleted = {});

    ViewType ReturnType() const override { return ViewType::Tip; }

protected:
    void OnShow() override;

private:
    struct Request {
        std::string MaskType;
        bool AutoHide = true;
        Engine::Listener<> OnCompleted;
    };
    void OnComplete(const Request& request, int number);

    Engine::Ref<Engine::Animator> m_Animator;
    Request m_Request;  // the one that is shown next
    int m_Shown = 0;    // counts them
};

}  // namespace Ashvane
