#pragma once

#include <string>
#include <string_view>

#include "engine/animation/Fwd.h"
#include "engine/base/Listener.h"
#include "engine/base/Ref.h"
#include "ui/ViewBase.h"

namespace Ashvane {

// The masks. Each value is the name of a state of the screen's animator.
struct BlackMaskType {
    static constexpr std::string_view ChangeRole = "mask01";
    static constexpr std::string_view NormalMask = "mask02";
    static constexpr std::string_view FadeIn = "FadeIn";    // covers the screen
    static constexpr std::string_view FadeOut = "FadeOut";  // uncovers the screen
    static constexpr std::string_view PlayerHurtMask = "PlayerHurt";
};

// Plays a short full-screen animation above all other screens.
class BlackMaskTip : public ViewBase {
public:
    BlackMaskTip(ViewFactory::ViewId viewId, Engine::SceneObject& root);

    // Calls `onCompleted` once the mask has played, or at once when it can't be shown. Without `autoHide` the mask
    // stays until a later mask with `autoHide` ends.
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
    Request m_Request;  // for the next `OnShow`
    int m_Shown = 0;    // counts the masks that were shown
};

}  // namespace Ashvane
