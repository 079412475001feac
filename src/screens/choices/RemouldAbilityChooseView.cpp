/*
 * Offers wishes from the pool of available remould abilities and gives the chosen one to the hero.
 * SetHammer fetches the pool once, and each Draw picks from that same pool, as many as there are
 * cards. SetAbilityItems fills the cards from m_Drawn, and Take acquires the chosen card's wish.
 */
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
    // Comes before Draw, which reads the pool. If the table gives no value, the pool is empty and
    // so the cards get null.
    m_AbilityPool =
        SystemController::DataTableSystem->GetAvailableRemouldAbility().value_or(std::vector<const Tables::GodWish*>());
    Draw();
    // A new draw is worthwhile only if the pool holds more than the cards can show: with three
    // cards, a pool of three gives false and one of four gives true.
    OpenFor(hammer, m_AbilityPool.size() > Cards().size());
}

void RemouldAbilityChooseView::Draw() { m_Drawn = DrawSome(m_AbilityPool, int(Cards().size())); }

RewardChooseView::Offers RemouldAbilityChooseView::Drawn() const {
    Offers offers;
    for (const Tables::GodWish* const wish : m_Drawn) {
        if (wish != nullptr) offers.emplace(wish->ID, 1);
    }
    return offers;
}

void RemouldAbilityChooseView::SetAbilityItems(const Engine::Listener<>& loaded) {
    const std::vector<WishCard*> cards = Cards();
    m_Drawn.resize(cards.size());
    for (std::size_t i = 0; i < cards.size(); i++) {
        dynamic_cast<RemouldAbilityItemView&>(*cards[i]).SetAbility(m_Drawn[i], loaded);
    }
}

void RemouldAbilityChooseView::Take(WishCard& chosen) {
    PlayerActor* const hero = Hero();
    // The last 1 is the quality, the same one that Drawn reports for these wishes.
    if (hero != nullptr && chosen.Wish() != nullptr) hero->GodWish().Acquire(*chosen.Wish(), 1, 1);
    RecordChoice(chosen);
}

}  // namespace Ashvane
