#include "screens/AbilityDetailItemView.h"

#include <fmt/format.h>

#include "abilities/GodWishAbility.h"
#include "engine/assets/AssetReferences.h"
#include "engine/base/Text.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "levels/run/GodWishDataHandler.h"

DESCRIBE(Ashvane::AbilityDetailItemView::SpriteDic, (), QualityWhite, QualityBlue, QualityPurple, QualityOrange,
         QualityRed, QualityDouble);
DESCRIBE(Ashvane::AbilityDetailItemView, (), TextAbilityName, TextAbilityDamage, TextAbilityDescription,
         TextAbilitySpecialEffect, ImageAbilityIcon, ImageBorder, TextAbilityType, ItemBorderDic);

namespace Ashvane {

CONTENT_KIND(Engine::Component, AbilityDetailItemView);

void AbilityDetailItemView::SetWish(const Gameplay::GodWishAbility& wish) {
    const Tables::GodWish& row = wish.Configuration();
    const Engine::Color colour = GodWishDataHandler::GetQualityColor(row.WishType, wish.Quality());
    m_Icon.Load(*ImageAbilityIcon, row.Icon, fmt::format("GodWish {}", row.ID));
    TextAbilityName->Content = row.Name;
    TextAbilityName->Tint = colour;
    TextAbilityDescription->Content = row.Description;
    ImageBorder->Picture = GetQualityBorder(row.WishType, wish.Quality());
    TextAbilityType->Content = GodWishDataHandler::GetQualityName(row.WishType, wish.Quality());
    TextAbilityType->Tint = colour;
    const bool hasValue = row.Category == Tables::WishCategory::God;
    TextAbilityDamage->Object().SetActive(hasValue);
    if (hasValue) TextAbilityDamage->Content = fmt::format("{}:{}", row.DisplayVariableName, GetShownValue(wish));
}

std::string AbilityDetailItemView::GetShownValue(const Gameplay::GodWishAbility& wish) {
    using Gameplay::GodWishAbility;
    const Tables::GodWish& row = wish.Configuration();
    const Tables::GodWishQuality* const quality = GodWishAbility::GetQualityConfiguration(row, wish.Quality());
    const Tables::GodWishLevel* const level =
        wish.Level() > 1 ? GodWishAbility::GetLevelConfiguration(row, wish.Level() - 1) : nullptr;
    const float value =
        (quality != nullptr ? quality->VariableValue0 : 0) + (level != nullptr ? level->VariableValue0 : 0);
    if (row.VarValueType == Tables::VariableValueType::Number) return Engine::Format("{0}", value);
    return fmt::format("{}%", int(value * 100));
}

Engine::Ref<Engine::Sprite> AbilityDetailItemView::GetQualityBorder(Tables::WishType wishType, int quality) const {
    if (wishType == Tables::WishType::Legend) return ItemBorderDic.QualityRed;
    if (quality == 2) return ItemBorderDic.QualityBlue;
    if (quality == 3) return ItemBorderDic.QualityPurple;
    if (quality == 4) return ItemBorderDic.QualityOrange;
    return ItemBorderDic.QualityWhite;
}

}  // namespace Ashvane
