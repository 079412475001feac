/*
 * Opens the detail screen through `ViewSystem` and passes along a closure that puts the wish on
 * the card. The same system hides the screen again when the background is clicked.
 */
#include "screens/AbilityInfoView.h"

#include "abilities/GodWishAbility.h"
#include "core/systems/SystemController.h"
#include "ui/ClickableGraphic.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

SCREEN(AbilityDetail, AbilityInfoView);

AbilityInfoView::AbilityInfoView(ViewFactory::ViewId viewId, Engine::SceneObject& root)
    : ViewBase(viewId, root), m_AbilityInfo(Find<AbilityDetailItemView>("AbilityDetailItem")) {
    Find<ClickableGraphic>("Image_Bg").OnClicked.Add(Engine::Bind<&AbilityInfoView::Close>(*this));
}

void AbilityInfoView::Open(const Gameplay::GodWishAbility& wish) {
    // Captures the wish by reference, so it has to be alive when the closure runs.
    const auto fill = [&wish](AbilityInfoView& detail) { detail.SetWishInfo(wish); };
    SystemController::ViewSystem->Open(ViewFactory::ViewId::AbilityDetail, Engine::BindClosure(wish, fill));
}

void AbilityInfoView::Close() { SystemController::ViewSystem->Hide(*this); }

}  // namespace Ashvane
