#pragma once

#include "levels/run/GodWishDataHandler.h"
#include "screens/AbilityDetailItemView.h"
#include "ui/ViewBase.h"

namespace Ashvane {

// Compares an offered wish with the one that it would replace. A tap beside them closes the screen.
class AbilityReplaceView : public ViewBase {
public:
    AbilityReplaceView(ViewFactory::ViewId viewId, Engine::SceneObject& root);

    static void Open(Gameplay::GodWishAbility& origin, const GodWishDataHandler::Offer& offer);

    void SetWishInfo(const Gameplay::GodWishAbility& origin, const Gameplay::GodWishAbility& replace);

    ViewType ReturnType() const override { return ViewType::TempTop; }

private:
    void Close();

    AbilityDetailItemView &m_ReplaceAbilityItem, &m_UsingAbilityItem;
};

}  // namespace Ashvane
