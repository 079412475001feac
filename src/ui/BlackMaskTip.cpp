/*
 * Plays a named mask animation on the mask screen and reports when its time is over. ShowBlackMask
 * fetches the screen, leaves the request in it and shows it; OnShow takes the request, starts the
 * animation and sets a timer for its length. OnComplete then hides the screen if asked and calls
 * back.
 */
#include "ui/BlackMaskTip.h"

#include <utility>

#include "core/systems/SystemController.h"
#include "core/time/Timer.h"
#include "engine/animation/Animator.h"
#include "engine/base/Text.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

SCREEN(BlackMask, BlackMaskTip);

BlackMaskTip::BlackMaskTip(ViewFactory::ViewId viewId, Engine::SceneObject& root)
    : ViewBase(viewId, root), m_Animator(&Find<Engine::Animator>("")) {}

void BlackMaskTip::ShowBlackMask(std::string_view maskType, bool autoHide, Engine::Listener<> onCompleted) {
    const auto show = [request = Request{std::string(maskType), autoHide, onCompleted}](BlackMaskTip* mask) {
        if (mask == nullptr) return request.OnCompleted();
        mask->m_Request = request;
        SystemController::ViewSystem->Show(*mask, true);
    };
    SystemController::ViewSystem->Get<BlackMaskTip>(ViewFactory::ViewId::BlackMask,
                                                    Engine::BindClosure(Engine::IdentityMark(), show));
}

void BlackMaskTip::OnShow() {
    m_Animator->Play(Engine::NameHash(m_Request.MaskType));
    const auto complete = [this, request = std::exchange(m_Request, {}), number = ++m_Shown] {
        OnComplete(request, number);
    };
    Timer::DelayAction(m_Animator->State().Length, Engine::BindClosure(*this, complete));
}

// A mask that was shown later isn't hidden.
void BlackMaskTip::OnComplete(const Request& request, int number) {
    // If mask 2 is shown while mask 1 plays, m_Shown is 2 when mask 1 completes with number 1, so
    // it only calls back.
    if (request.AutoHide && number == m_Shown) Hide();
    request.OnCompleted();
}

}  // namespace Ashvane
