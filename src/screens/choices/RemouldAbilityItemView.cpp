/*
 * Fills one card with a wish's name and description, while `WishCard::Show` deals with the icon,
 * the card's visibility and the listener.
 */
#include "screens/choices/RemouldAbilityItemView.h"

#include "engine/data/Kinds.h"
#include "engine/ui/Text.h"
#include "screens/choices/DescribeWishCard.h"

DESCRIBE(Ashvane::RemouldAbilityItemView, (Ashvane::WishCard), TextAbilityName, TextAbilityDescription,
         ImageAbilityIcon);

namespace Ashvane {

CONTENT_KIND(Engine::Component, RemouldAbilityItemView);

void RemouldAbilityItemView::SetAbility(const Tables::GodWish* row, const Engine::Listener<>& loaded) {
    Show(row, loaded);
    // By now a card without a wish is hidden and has reported back, so its old texts may stay.
    if (row == nullptr) return;
    TextAbilityName->Content = row->Name;
    TextAbilityDescription->Content = row->Description;
}

}  // namespace Ashvane
