/*
 * Shows an offered wish beside the owned one that it would replace. Open builds a temporary
 * ability from the offer, so that both sides can be filled through the same SetWish call, and the
 * hero acquires nothing by looking.
 */
#include "screens/choices/AbilityReplaceView.h"

#include "abilities/GodWishAbility.h"
#include "core/systems/SystemController.h"
#include "ui/ClickableGraphic.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

SCREEN(AbilityReplace, AbilityReplaceView);

AbilityReplaceView::AbilityReplaceView(ViewFactory::ViewId viewId, Engine::SceneObject& root)
    : ViewBase(viewId, root),
      m_ReplaceAbilityItem(Find<AbilityDetailItemView>("ReplaceAbility")),
      m_UsingAbilityItem(Find<AbilityDetailItemView>("UsingAbility")) {
    Find<ClickableGraphic>("Image_Bg").OnClicked.Add(Engine::Bind<&AbilityReplaceView::Close>(*this));
}

// The offer must have a wish, because it is dereferenced when the screen is filled;
// AbilityItemView checks this before it calls. The offer is copied into the closure, whereas the
// owned wish is captured by reference and the closure is bound to it.
void AbilityReplaceView::Open(Gameplay::GodWishAbility& origin, const GodWishDataHandler::Offer& offer) {
    const auto fill = [&origin, offer](AbilityReplaceView& comparison) {
        comparison.SetWishInfo(origin, Gameplay::GodWishAbility(*offer.Wish, 1, offer.Quality));
    };
    SystemController::ViewSystem->Open(ViewFactory::ViewId::AbilityReplace, Engine::BindClosure(origin, fill));
}

void AbilityReplaceView::SetWishInfo(const Gameplay::GodWishAbility& origin, const Gameplay::GodWishAbility& replace) {
    m_ReplaceAbilityItem.SetWish(replace);
    m_UsingAbilityItem.SetWish(origin);
}

void AbilityReplaceView::Close() { SystemController::ViewSystem->Hide(*this); }

}  // namespace Ashvane
