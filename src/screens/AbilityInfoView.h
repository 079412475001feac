#pragma once

#include "abilities/Fwd.h"
#include "screens/AbilityDetailItemView.h"
#include "ui/ViewBase.h"

namespace Ashvane {

// Shows the details of one of the hero's wishes. A tap beside the card closes the screen.
class AbilityInfoView : public ViewBase {
public:
    AbilityInfoView(ViewFactory::ViewId viewId, Engine::SceneObject& root);

    static void Open(const Gameplay::GodWishAbility& wish);

    void SetWishInfo(const Gameplay::GodWishAbility& wish) { m_AbilityInfo.SetWish(wish); }

    ViewType ReturnType() const override { return ViewType::PersistentTop; }

private:
    void Close();

    AbilityDetailItemView& m_AbilityInfo;
};

}  // namespace Ashvane
