/*
 * Puts a wish on a card, with its icon and god, and tells the screen when the icon is settled.
 * `Show` sets `m_Wish`, on which `ShowGod` and `PlaySelectEf` rely.
 */
#include "screens/choices/WishCard.h"

#include <fmt/format.h>

#include "data/rows/DescribeEnumerations.h"
#include "engine/data/Enums.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"

namespace Ashvane {

void WishCard::Show(const Tables::GodWish* wish, const Engine::Listener<>& loaded) {
    m_Wish = wish;
    EfDic.Hide();  // effects of the previous wish
    Object().SetActive(wish != nullptr);
    if (wish != nullptr) {
        ShowGod();
        m_Icon.Load(Icon(), wish->Icon, fmt::format("GodWish {}", wish->ID), loaded);
    } else {
        // A load for the previous wish is no longer wanted. The listener is called at once, since
        // the screen waits for a report from each card, hidden ones included.
        m_Icon.Cancel();
        loaded();
    }
}

void WishCard::ShowGod() {
    if (!ImageGod) return;
    const bool isOfGod = m_Wish->GodType != Tables::GodType::None;
    ImageGod->Object().SetActive(isOfGod);
    if (!isOfGod) return;
    // Loaded without the listener, so the screen doesn't wait for the god's picture.
    m_God.Load(*ImageGod, fmt::format("{}_half", Engine::EnumName(m_Wish->GodType)),
               fmt::format("GodWish {}", m_Wish->ID));
}

void WishCard::PlaySelectEf() const {
    if (m_Wish != nullptr) EfDic.Play(m_Wish->GodType);
}

void WishCard::SetSelected(bool isSelected) const {
    if (ImageSelected) ImageSelected->Object().SetActive(isSelected);
}

}  // namespace Ashvane
