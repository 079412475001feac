#include "screens/choices/WishTitle.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "levels/run/GodWishDataHandler.h"

namespace Ashvane {

void WishTitle::Show(const Tables::GodWish& row, int quality) const {
    const Engine::Color colour = GodWishDataHandler::GetQualityColor(row.WishType, quality);
    Name.Content = row.Name;
    Name.Tint = colour;
    Type.Content = GodWishDataHandler::GetQualityName(row.WishType, quality);
    Type.Tint = colour;
    Plate.Tint = GodWishDataHandler::GetQualityPlateColor(row.WishType, quality);
    Description.Content = row.Description;
}

}  // namespace Ashvane
