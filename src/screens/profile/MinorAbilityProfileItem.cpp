/*
 * Shows a minor wish on a card, or an empty card. Cards are reused, so SetAbility turns on again
 * what Clear hid, and the stored wish decides whether a tap opens the details.
 */
#include "screens/profile/MinorAbilityProfileItem.h"

#include <fmt/format.h>

#include "abilities/GodWishAbility.h"
#include "engine/base/Text.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "levels/run/GodWishDataHandler.h"
#include "screens/AbilityInfoView.h"

DESCRIBE(Ashvane::MinorAbilityProfileItem, (), ImageAbilityIcon, ImageQualityBorder, TextLevel);

namespace Ashvane {

CONTENT_KIND(Engine::Component, MinorAbilityProfileItem);

void MinorAbilityProfileItem::SetAbility(Gameplay::GodWishAbility& wishInstance) {
    const Tables::GodWish& row = wishInstance.Configuration();
    m_GodWish = &wishInstance;
    TextLevel->Content = Engine::Format("Lv.{0}", wishInstance.Level());
    // A wish at level 1 shows no level; from level 2 on the label reads, for example, Lv.2.
    TextLevel->Object().SetActive(wishInstance.Level() != 1);
    ImageQualityBorder->Tint = GodWishDataHandler::GetQualityColor(row.WishType, wishInstance.Quality());
    m_Icon.Load(*ImageAbilityIcon, row.Icon, fmt::format("GodWish {}", row.ID));
    ImageAbilityIcon->Object().SetActive(true);
}

void MinorAbilityProfileItem::Clear() {
    m_GodWish = nullptr;
    m_Icon.Cancel();
    TextLevel->Object().SetActive(false);
    // An empty card keeps its border, in white at 30 percent opacity, so that its place remains
    // visible.
    ImageQualityBorder->Tint = {1, 1, 1, 0.3f};
    ImageAbilityIcon->Object().SetActive(false);
}

void MinorAbilityProfileItem::OnPointerClick(Engine::Pointer&) {
    if (m_GodWish) AbilityInfoView::Open(*m_GodWish);
}

}  // namespace Ashvane
