/*
 * Lets the player pick one of the hero's own wishes and raises its level. Draw collects and sorts
 * the wishes into m_Drawn, SetAbilityItems puts them on the cards, and Take changes the chosen
 * one. The cards and Take both ask IntensifyLevel, so the gain on show and the gain applied follow
 * the same rule.
 */
#include "screens/choices/AbilityIntensifyView.h"

#include <algorithm>

#include "abilities/GodWishAbility.h"
#include "data/DataTableSystem.h"
#include "levels/GameLevelRoom.h"
#include "levels/GameLevelSystem.h"
#include "levels/objects/IntensifyGuava.h"
#include "levels/run/GameDataHandleSystem.h"
#include "screens/choices/AbilityIntensifyItemView.h"

namespace Ashvane {

SCREEN(AbilityIntensify, AbilityIntensifyView);

AbilityIntensifyView::AbilityIntensifyView(ViewFactory::ViewId viewId, Engine::SceneObject& root)
    : RewardChooseView(viewId, root, RewardedVideoPositionEnum::E_RefreshStrengthGod,
                       PurchaseEventType::RerollIntensifyAd) {}

void AbilityIntensifyView::SetGuava(IntensifyGuava& guava) {
    // A guava brings no draw of its own, unlike a flagstone, so the first one is made here before
    // the screen opens.
    Draw();
    OpenFor(guava, GodWishDataHandler::IsIntensifyListRefreshable());
}

// Gives 0 if there is no current room or if its level data names no known algorithm. The cards
// then show "+0", and Take leaves the level as it was.
int AbilityIntensifyView::IntensifyLevel() {
    const GameLevelRoom* const room = CurrentRoom();
    if (room == nullptr) return 0;
    const Tables::IntensifyAlgorithm* const algorithm =
        Table().IntensifyAlgorithmByID.Find(room->LevelData->IntensifyAlgorithmID);
    return algorithm != nullptr ? algorithm->IntensifyLevel : 0;
}

void AbilityIntensifyView::Draw() {
    auto wishes = SystemController::GameDataHandleSystem->GodWish.GetIntensifyWishes();
    // The highest priority gets the first card, and wishes of equal priority keep the order in
    // which they were collected.
    std::ranges::stable_sort(wishes, std::greater(), [](const Gameplay::GodWishAbility* wish) {
        return GodWishDataHandler::GetWishAbilityPriority(&wish->Configuration(), wish->Quality());
    });
    m_Drawn.assign(wishes.begin(), wishes.end());
}

RewardChooseView::Offers AbilityIntensifyView::Drawn() const {
    Offers offers;
    for (const auto& wish : m_Drawn) {
        if (wish) offers.emplace(wish->ID, wish->Quality());
    }
    return offers;
}

void AbilityIntensifyView::SetAbilityItems(const Engine::Listener<>& loaded) {
    const std::vector<WishCard*> cards = Cards();
    // Matches the list to the cards: surplus wishes of the lowest priority are dropped, and
    // missing ones become empty references. That is why Drawn tests each entry and the cards
    // accept null.
    m_Drawn.resize(cards.size());
    for (std::size_t i = 0; i < cards.size(); i++) {
        dynamic_cast<AbilityIntensifyItemView&>(*cards[i]).SetWishAbility(m_Drawn[i].Get(), IntensifyLevel(), loaded);
    }
}

void AbilityIntensifyView::Take(WishCard& chosen) {
    const auto& wish = dynamic_cast<AbilityIntensifyItemView&>(chosen).Ability;
    // Raises the hero's own wish rather than a copy: level 3 with a gain of 2 becomes 5.
    if (wish) wish->SetLevel(wish->Level() + IntensifyLevel());
}

}  // namespace Ashvane
