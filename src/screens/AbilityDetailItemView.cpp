/*
 * Fills the card from the wish's table row and its quality. `SetWish` may be called again for
 * another wish, as it sets every part that it shows.
 */
#include "screens/AbilityDetailItemView.h"

#include <fmt/format.h>

#include "abilities/GodWishAbility.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "levels/run/GodWishDataHandler.h"
#include "screens/choices/DescribeQualityFrames.h"
#include "screens/choices/WishTitle.h"

DESCRIBE(Ashvane::AbilityDetailItemView, (), TextAbilityName, TextAbilityDamage, TextAbilityDescription,
         TextAbilitySpecialEffect, ImageAbilityIcon, ImageBorder, TextAbilityType, ItemBorderDic);

namespace Ashvane {

CONTENT_KIND(Engine::Component, AbilityDetailItemView);

void AbilityDetailItemView::SetWish(const Gameplay::GodWishAbility& wish) {
    const Tables::GodWish& row = wish.Configuration();
    m_Icon.Load(*ImageAbilityIcon, row.Icon, fmt::format("GodWish {}", row.ID));
    WishTitle{*TextAbilityName, *TextAbilityType, *TextAbilityDescription}.Show(row, wish.Quality());
    // The frame depends on both the wish's type and its quality.
    ImageBorder->Picture = ItemBorderDic.Of(row.WishType, wish.Quality());
    const bool hasValue = row.Category == Tables::WishCategory::God;
    // Switched both ways, because an earlier wish may have hidden the line. Only wishes of the
    // category `God` show a value.
    TextAbilityDamage->Object().SetActive(hasValue);
    if (!hasValue) return;
    TextAbilityDamage->Content =
        fmt::format("{}: {}", row.DisplayVariableName, GodWishDataHandler::GetShownValue(row, GetValue(wish)));
}

// Offered wishes are shown too. They have no ability yet that could be asked.
float AbilityDetailItemView::GetValue(const Gameplay::GodWishAbility& wish) {
    const Tables::GodWish& row = wish.Configuration();
    // The value is worked out from the tables: the quality's base plus the addition for the level,
    // so 20 and 5 give 25. Without a row for the quality the base is 0.
    const auto* const quality = Gameplay::GodWishAbility::GetQualityConfiguration(row, wish.Quality());
    return (quality != nullptr ? quality->VariableValue0 : 0) + wish.GetLevelAddition(row.VariableName0);
}

}  // namespace Ashvane
