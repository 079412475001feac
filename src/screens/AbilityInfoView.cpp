#include "screens/AbilityInfoView.h"

#include "abilities/GodWishAbility.h"
#include "core/systems/SystemController.h"
#include "ui/ClickableGraphic.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

SCREEN(AbilityDetail, AbilityInfoView);

AbilityInfoView::AbilityInfoView(ViewFactory::ViewId viewId, Engine::SceneObject& root)
    : ViewBase(viewId, root), m_abilityInfo(Find<AbilityDetailItemView>("AbilityDetailItem")) {
    Find<ClickableGraphic>("Image_Bg").OnClicked.Add(Engine::Bind<&AbilityInfoView::Close>(*this));
}

void AbilityInfoView::Open(Gameplay::GodWishAbility& wish) {
    ViewSystem& views = *SystemController::ViewSystem;
    const auto show = [shown = Engine::Ref(&wish), &views](AbilityInfoView* detail) {
        if (detail == nullptr || !shown) return;
        detail->SetWishInfo(*shown);
        views.Show(*detail, true);
    };
    views.Get<AbilityInfoView>(ViewFactory::ViewId::AbilityDetail, Engine::BindClosure<AbilityInfoView*>(views, show));
}

void AbilityInfoView::Close() { SystemController::ViewSystem->Hide(*this); }

}  // namespace Ashvane
