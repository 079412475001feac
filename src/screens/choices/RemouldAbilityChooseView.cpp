#include "screens/choices/RemouldAbilityChooseView.h"

#include "abilities/GodWishDirector.h"
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "data/DataTableSystem.h"
#include "levels/objects/RemouldHammer.h"
#include "levels/run/DrawSome.h"
#include "screens/choices/RemouldAbilityItemView.h"

namespace Ashvane {

SCREEN(HammerAbilityChoose, RemouldAbilityChooseView);

RemouldAbilityChooseView::RemouldAbilityChooseView(ViewFactory::ViewId viewId, Engine::SceneObject& root)
    : RewardChooseView(viewId, root, RewardedVideoPositionEnum::E_RefreshModifyGod,
                       PurchaseEventType::RerollAbilityAd) {}

void RemouldAbilityChooseView::SetHammer(RemouldHammer& hammer) {
    m_AbilityPool =
        SystemController::DataTableSystem->GetAvailableRemouldAbility().value_or(std::vector<const Tables::GodWish*>());
    OpenFor(hammer, m_AbilityPool.size() > Cards().size());
}

void RemouldAbilityChooseView::SetAbilityItems(const Engine::Listener<>& loaded) {
    const std::vector<WishCard*> cards = Cards();
    auto drawn = DrawSome(m_AbilityPool, int(cards.size()));
    drawn.resize(cards.size());
    for (std::size_t i = 0; i < cards.size(); i++) {
        dynamic_cast<RemouldAbilityItemView&>(*cards[i]).SetAbility(drawn[i], loaded);
    }
}

void RemouldAbilityChooseView::Take(WishCard& chosen) {
    PlayerActor* const hero = SystemController::LocalPlayerSystem->GetPlayerRole();
    if (hero != nullptr && chosen.Wish() != nullptr) hero->GodWish().Acquire(*chosen.Wish(), 1, 1);
    RecordChoice(chosen);
}

}  // namespace Ashvane
