/*
 * Shows the wish in one slot, or a default look when the slot is free. The same item is filled
 * repeatedly, so each of the two looks has to undo what the other one changed.
 */
#include "screens/profile/MainAbilityProfileItem.h"

#include <fmt/format.h>

#include "abilities/GodWishAbility.h"
#include "data/LocalizationSystem.h"
#include "engine/base/Text.h"
#include "engine/data/Kinds.h"
#include "engine/scene/References.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "levels/run/GodWishDataHandler.h"
#include "screens/AbilityInfoView.h"
#include "screens/choices/WishTitle.h"

DESCRIBE(Ashvane::MainAbilityProfileItem, (), ImageAbilityIcon, ImageQualityBorder, TextSlotName, TextAbilityName,
         TextAbilityLevel);

namespace Ashvane {

CONTENT_KIND(Engine::Component, MainAbilityProfileItem);

void MainAbilityProfileItem::SetAbility(Gameplay::GodWishAbility* wishInstance) {
    // Remembers the icon set in the page before a wish's picture replaces it. Later calls must not
    // do so again, or a wish's icon would become the default.
    if (!m_DefaultIcon) m_DefaultIcon = ImageAbilityIcon->Picture;
    m_GodWish = wishInstance;
    TextAbilityLevel->Object().SetActive(wishInstance != nullptr);
    ImageQualityBorder->Object().SetActive(wishInstance != nullptr);
    if (wishInstance != nullptr) return ShowWish(*wishInstance);
    ShowFree();
}

void MainAbilityProfileItem::ShowWish(const Gameplay::GodWishAbility& wish) {
    const Tables::GodWish& row = wish.Configuration();
    m_Icon.Load(*ImageAbilityIcon, row.Icon, fmt::format("GodWish {}", row.ID));
    TextAbilityLevel->Content = Engine::Format("Lv.{0}", wish.Level());
    TextAbilityName->Content = row.Name;
    for (const auto& text : {TextAbilityLevel, TextAbilityName}) WishTitle::SetColour(*text, row, wish.Quality());
    ImageQualityBorder->Tint = GodWishDataHandler::GetQualityColor(row.WishType, wish.Quality());
}

void MainAbilityProfileItem::ShowFree() {
    // Cancelled before the default icon is set, so that a picture still loading for the former
    // wish doesn't replace it.
    m_Icon.Cancel();
    ImageAbilityIcon->Picture = m_DefaultIcon;
    ImageAbilityIcon->SetEnabled(true);
    TextAbilityName->Content = Localized(Tables::TextId::NoWish);
    // Takes back the colours that SetColour gave the name for the last wish. The level needs no
    // reset, as its label is hidden in a free slot.
    TextAbilityName->Tint = {1, 1, 1, 1};
    TextAbilityName->Outline = {0, 0, 0, 0};
}

void MainAbilityProfileItem::OnPointerClick(Engine::Pointer&) {
    if (m_GodWish) AbilityInfoView::Open(*m_GodWish);
}

}  // namespace Ashvane
