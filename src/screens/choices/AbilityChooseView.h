#pragma once

#include "levels/Fwd.h"
#include "levels/objects/BlasphemyFlagstone.h"
#include "levels/objects/RewardScreens.h"
#include "screens/choices/RewardChooseView.h"

namespace Ashvane {

// Offers up to three wishes of a god, of which the hero takes one.
class AbilityChooseView : public RewardChooseView, public IFlagstoneScreen {
public:
    AbilityChooseView(ViewFactory::ViewId viewId, Engine::SceneObject& root);

    void SetFlagstoneInfo(BlasphemyFlagstone& stone) override;

protected:
    void Draw() override;
    Offers Drawn() const override;
    void SetAbilityItems(const Engine::Listener<>& loaded) override;
    void OnSelected(WishCard& card) override;
    void Take(WishCard& chosen) override;
    void TellRoom(const Engine::Listener<>& acquired) override;  // after the god's drama

private:
    Engine::Ref<BlasphemyFlagstone> m_Stone;
    std::vector<GodWishDataHandler::Offer> m_Drawn;
};

}  // namespace Ashvane
