/*
 * Writes a wish's name, type and description into a card's texts. The type's name and the colours
 * follow from the row's `WishType` and the quality.
 */
#include "screens/choices/WishTitle.h"

#include "engine/ui/Text.h"
#include "levels/run/GodWishDataHandler.h"

namespace Ashvane {

void WishTitle::Show(const Tables::GodWish& row, int quality) const {
    Name.Content = row.Name;
    Type.Content = GodWishDataHandler::GetQualityName(row.WishType, quality);
    // The description keeps its own colour.
    for (Engine::Text* const text : {&Name, &Type}) SetColour(*text, row, quality);
    Description.Content = row.Description;
}

void WishTitle::SetColour(Engine::Text& text, const Tables::GodWish& row, int quality) {
    text.Tint = GodWishDataHandler::GetQualityColor(row.WishType, quality);
    text.Outline = GodWishDataHandler::GetQualityOutlineColor(row.WishType, quality);
}

}  // namespace Ashvane
