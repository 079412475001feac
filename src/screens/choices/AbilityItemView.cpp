/*
 * Fills a card with an offered wish and shows which of the hero's wishes it would replace, if any.
 * SetWishAbility stores the offer first, because ShowReplaced, the tap handler and
 * AbilityChooseView::Take all read it from Ability. ShowReplaced finds the owned wish in the same
 * slot and keeps it in OriginWish, which OpenReplaceDetailView passes on for the comparison.
 */
#include "screens/choices/AbilityItemView.h"

#include <fmt/format.h>

#include "abilities/GodWishAbility.h"
#include "battle/MiscConfiguration.h"
#include "engine/data/Kinds.h"
#include "engine/ui/Text.h"
#include "levels/GameLevelSystemDefine.h"
#include "screens/choices/AbilityReplaceView.h"
#include "screens/choices/DescribeQualityFrames.h"
#include "screens/choices/DescribeWishCard.h"
#include "screens/choices/WishTitle.h"
#include "ui/ClickableGraphic.h"

DESCRIBE(Ashvane::AbilityItemView::BaseInfo, (), TextAbilityName, TextAbilityType, TextAbilityDamage,
         TextAbilityDescription, ImageAbilityIcon, ImageBorder);
DESCRIBE(Ashvane::AbilityItemView::ExtraInfo, (), Root, ReplaceItem, ImageReplaceAbilityIcon, SpecialDesItem,
         TextSpecialEffectDes);
DESCRIBE(Ashvane::AbilityItemView, (Ashvane::WishCard), ViewBaseInfo, ViewExtraInfo, ItemBorderDic, IconBorderDic);

namespace Ashvane {

CONTENT_KIND(Engine::Component, AbilityItemView);

// Subscribes once on waking, not in SetWishAbility, which runs again for each new offer and would
// add a handler every time. A card without the icon or its ClickableGraphic simply has no
// comparison.
void AbilityItemView::OnWake() {
    auto* const replaced =
        ViewExtraInfo.ReplaceItem ? ViewExtraInfo.ReplaceItem->Object().Get<ClickableGraphic>() : nullptr;
    if (replaced != nullptr) replaced->OnClicked.Add(Engine::Bind<&AbilityItemView::OpenReplaceDetailView>(*this));
}

void AbilityItemView::SetWishAbility(const GodWishDataHandler::Offer& offer, const Engine::Listener<>& loaded) {
    Ability = offer;
    Show(offer.Wish, loaded);
    if (offer.Wish == nullptr) return;
    const Tables::GodWish& row = *offer.Wish;
    WishTitle{*ViewBaseInfo.TextAbilityName, *ViewBaseInfo.TextAbilityType, *ViewBaseInfo.TextAbilityDescription}.Show(
        row, offer.Quality);
    ViewBaseInfo.ImageBorder->Picture = ItemBorderDic.Of(row.WishType, offer.Quality);
    // There may be no configuration for this quality; the card then shows a value of 0.
    const auto* const quality = Gameplay::GodWishAbility::GetQualityConfiguration(row, offer.Quality);
    ViewBaseInfo.TextAbilityDamage->Content =
        fmt::format("{}: {}", row.DisplayVariableName,
                    GodWishDataHandler::GetShownValue(row, quality != nullptr ? quality->VariableValue0 : 0));
    // Needs the null check above, since it reads the slot from Ability.Wish without a test of its
    // own.
    ShowReplaced();
    // Legend wishes are left out here, even at the highest quality.
    if (offer.Quality == GameLevelSystemDefine::GodWish::MaxQuality && row.WishType != Tables::WishType::Legend) {
        EfDic.PlayRadiant();
        MiscConfiguration::PlayLegendGodWishAppearSound();
    }
}

void AbilityItemView::ShowReplaced() {
    Gameplay::GodWishAbility* owned = nullptr;
    const Tables::WishSlot slot = Ability.Wish->WishSlot;
    // A wish without a slot replaces nothing, and the lookup is skipped. OriginWish then becomes
    // null, which also clears the wish of an earlier offer and makes a tap do nothing.
    const bool replaces = slot != Tables::WishSlot::None && GodWishDataHandler::GetOwnedWishBySlot(slot, owned);
    ViewExtraInfo.OriginWish = owned;
    ViewExtraInfo.Root->SetActive(replaces);
    if (!replaces) return;
    const Tables::GodWish& row = owned->Configuration();
    ViewExtraInfo.SpecialDesItem->SetActive(false);
    ViewExtraInfo.ReplaceItem->Picture = IconBorderDic.Of(row.WishType, owned->Quality());
    // This icon has its own RowPicture, so loading it doesn't cancel the card's main icon. A new
    // offer on the same card does cancel the previous load.
    m_ReplacedIcon.Load(*ViewExtraInfo.ImageReplaceAbilityIcon, row.Icon, fmt::format("GodWish {}", row.ID));
}

void AbilityItemView::OpenReplaceDetailView() {
    if (ViewExtraInfo.OriginWish && Ability.Wish != nullptr)
        AbilityReplaceView::Open(*ViewExtraInfo.OriginWish, Ability);
}

}  // namespace Ashvane
