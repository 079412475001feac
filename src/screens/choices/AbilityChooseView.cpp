/*
 * Shows the wishes of a flagstone's god and gives the chosen one to the hero. SetFlagstoneInfo
 * starts with the draw that the stone already has, and Draw replaces it with a new one for the
 * same god. Both end up in m_Drawn, from which SetAbilityItems fills the cards and Drawn reports
 * ids and qualities. Take then acquires the wish, and TellRoom uses the stone to look for a drama.
 */
#include "screens/choices/AbilityChooseView.h"

#include <algorithm>

#include "abilities/GodWishDirector.h"
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "levels/DramaPlayer.h"
#include "levels/run/GameDataHandleSystem.h"
#include "screens/choices/AbilityItemView.h"
#include "ui/ViewSystem.h"

namespace Ashvane {

SCREEN(AbilityChoose, AbilityChooseView);

AbilityChooseView::AbilityChooseView(ViewFactory::ViewId viewId, Engine::SceneObject& root)
    : RewardChooseView(viewId, root, RewardedVideoPositionEnum::E_RefreshGod, PurchaseEventType::RerollAbilityAd) {
    // The god speaks as soon as this screen closes. While the dialogue's screen was loading, the buttons would flash
    // up.
    SystemController::ViewSystem->Get<ViewBase>(ViewFactory::ViewId::PaintingDialog);
}

void AbilityChooseView::SetFlagstoneInfo(BlasphemyFlagstone& stone) {
    m_Stone = &stone;
    m_Drawn = stone.StoneInfo.Wishes;
    OpenFor(stone, GodWishDataHandler::IsChooseListRefreshable(stone.StoneInfo.GodType));
}

// Doesn't change the stone, which keeps its first draw.
void AbilityChooseView::Draw() {
    if (m_Stone) m_Drawn = SystemController::GameDataHandleSystem->GodWish.GetGodWishes(m_Stone->StoneInfo.GodType);
}

RewardChooseView::Offers AbilityChooseView::Drawn() const {
    Offers offers;
    for (const GodWishDataHandler::Offer& offer : m_Drawn) {
        // An offer without a wish has no id to report, so it is left out.
        if (offer.Wish != nullptr) offers.emplace(offer.Wish->ID, offer.Quality);
    }
    return offers;
}

void AbilityChooseView::SetAbilityItems(const Engine::Listener<>& loaded) {
    // Sorting and resizing work on a copy, so m_Drawn keeps the order and length of the draw.
    auto offers = m_Drawn;
    // The highest priority comes first, and equal ones keep their drawn order: priorities 2, 5, 2
    // become 5, 2, 2.
    std::ranges::stable_sort(offers, std::greater(), [](const GodWishDataHandler::Offer& offer) {
        return GodWishDataHandler::GetWishAbilityPriority(offer.Wish, offer.Quality);
    });
    const std::vector<WishCard*> cards = Cards();
    // Makes one offer per card. It has to follow the sort, so that a surplus loses the lowest
    // priorities: with three cards, a fourth offer is dropped.
    offers.resize(cards.size());
    for (std::size_t i = 0; i < cards.size(); i++) {
        dynamic_cast<AbilityItemView&>(*cards[i]).SetWishAbility(offers[i], loaded);
    }
}

void AbilityChooseView::OnSelected(WishCard& card) {
    SystemController::BISystem->SendGameEvent(GameEventType::FirstBuffSelect, unsigned(card.WishID()));
}

void AbilityChooseView::Take(WishCard& chosen) {
    const GodWishDataHandler::Offer& offer = dynamic_cast<AbilityItemView&>(chosen).Ability;
    PlayerActor* const hero = Hero();
    if (hero != nullptr && offer.Wish != nullptr) hero->GodWish().Acquire(*offer.Wish, 1, offer.Quality);
    RecordChoice(chosen);
    SystemController::BISystem->SendGameEvent(GameEventType::FirstBuffSelectSure, unsigned(chosen.WishID()));
}

void AbilityChooseView::TellRoom(const Engine::Listener<>& acquired) {
    const PlayerActor* const hero = Hero();
    // Without a hero or a stone there is no drama to look up, so the callback runs at once instead
    // of being handed to DramaPlayer.
    if (hero == nullptr || !m_Stone) return acquired();
    DramaPlayer::TryTriggerDrama(Tables::DramaTriggerType::AcquireFlagstone, acquired, hero->RoleID(),
                                 m_Stone->FlagstoneID(), true);
}

}  // namespace Ashvane
