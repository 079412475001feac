/*
 * Fills a card with a wish that the hero already owns, its present level and what the added levels
 * would bring. The wish is kept in Ability, from which AbilityIntensifyView::Take later raises its
 * level.
 */
#include "screens/choices/AbilityIntensifyItemView.h"

#include <fmt/format.h>

#include "abilities/GodWishAbility.h"
#include "data/LocalizationSystem.h"
#include "engine/data/Kinds.h"
#include "engine/ui/Text.h"
#include "levels/GameLevelSystemDefine.h"
#include "levels/run/GodWishDataHandler.h"
#include "screens/choices/DescribeQualityFrames.h"
#include "screens/choices/DescribeWishCard.h"
#include "screens/choices/WishTitle.h"

DESCRIBE(Ashvane::AbilityIntensifyItemView, (Ashvane::WishCard), ItemBorderDic, TextAbilityName, TextAbilityType,
         TextAbilityDamage, TextAbilityDescription, ImageAbilityIcon, TextCurrentLevel, TextAddLevel, ItemBtn);

namespace Ashvane {

CONTENT_KIND(Engine::Component, AbilityIntensifyItemView);

void AbilityIntensifyItemView::SetWishAbility(Gameplay::GodWishAbility* wish, int addedLevels,
                                              const Engine::Listener<>& loaded) {
    Ability = wish;
    // Also called for an empty card, so that the base class gets the null row and the callback.
    // The rest reads the wish's row and has to be skipped then.
    Show(wish != nullptr ? &wish->Configuration() : nullptr, loaded);
    if (wish == nullptr) return;
    const Tables::GodWish& row = wish->Configuration();
    const bool isDouble = row.WishType == Tables::WishType::Double;
    WishTitle{*TextAbilityName, *TextAbilityType, *TextAbilityDescription}.Show(row, wish->Quality());
    // A double wish has a frame of its own, which QualityFrames::Of never returns.
    ItemBtn->Picture = isDouble ? ItemBorderDic.QualityDouble : ItemBorderDic.Of(row.WishType, wish->Quality());
    TextCurrentLevel->Content = Localized(Tables::TextId::WishLevel, wish->Level());
    TextAddLevel->Content = fmt::format("+{}", addedLevels);
    // Shows the present value and, in another colour, the gain: with the name "Damage", a value of
    // 20 and a gain of 5, the text reads "Damage: 20 +5".
    TextAbilityDamage->Content = fmt::format(
        "{}: {} <color=#14C83A>+{}</color>", row.DisplayVariableName,
        GodWishDataHandler::GetShownValue(row, wish->GetSourceVariable(row.VariableName0)),
        GodWishDataHandler::GetShownValue(row, wish->GetAdditionOfNextLevels(addedLevels, row.VariableName0)));
    if (wish->Quality() == GameLevelSystemDefine::GodWish::MaxQuality) EfDic.PlayRadiant();
}

}  // namespace Ashvane
