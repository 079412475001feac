#pragma once

#include "abilities/Fwd.h"
#include "levels/objects/RewardScreens.h"
#include "screens/choices/RewardChooseView.h"

namespace Ashvane {

// Offers up to three of the hero's wishes, of which one gains levels.
class AbilityIntensifyView : public RewardChooseView, public IGuavaScreen {
public:
    AbilityIntensifyView(ViewFactory::ViewId viewId, Engine::SceneObject& root);

    void SetGuava(IntensifyGuava& guava) override;

protected:
    void Draw() override;
    Offers Drawn() const override;
    void SetAbilityItems(const Engine::Listener<>& loaded) override;
    void Take(WishCard& chosen) override;

private:
    static int IntensifyLevel();  // levels that a wish gains in this room

    std::vector<Engine::Ref<Gameplay::GodWishAbility>> m_Drawn;  // in the order of the cards
};

}  // namespace Ashvane
