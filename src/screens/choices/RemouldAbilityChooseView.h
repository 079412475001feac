#pragma once

#include "levels/objects/RewardScreens.h"
#include "screens/choices/RewardChooseView.h"

namespace Ashvane {

// Offers up to three wishes that change the hero's own abilities, drawn from all that are still available.
class RemouldAbilityChooseView : public RewardChooseView, public IHammerScreen {
public:
    RemouldAbilityChooseView(ViewFactory::ViewId viewId, Engine::SceneObject& root);

    void SetHammer(RemouldHammer& hammer) override;

protected:
    void Draw() override;
    Offers Drawn() const override;
    void SetAbilityItems(const Engine::Listener<>& loaded) override;
    void Take(WishCard& chosen) override;

private:
    std::vector<const Tables::GodWish*> m_AbilityPool, m_Drawn;
};

}  // namespace Ashvane
