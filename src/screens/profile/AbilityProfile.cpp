/*
 * Fills a profile page with the wishes the hero owns: those with a slot go to four fixed places,
 * the others to a row of cards. The wishes are read when the page is shown and IsDataLoaded isn't
 * set yet; later shows bring back just the icons that hiding the page switched off.
 */
#include <array>
#include <ranges>
#include <vector>

#include "abilities/GodWishAbility.h"
#include "abilities/GodWishDirector.h"
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerSystem.h"
#include "engine/assets/AssetReferences.h"
#include "engine/assets/Template.h"
#include "engine/data/Kinds.h"
#include "engine/data/OptionalRef.h"
#include "engine/scene/References.h"
#include "engine/ui/Image.h"
#include "screens/profile/MainAbilityProfileItem.h"
#include "screens/profile/MinorAbilityProfileItem.h"
#include "screens/profile/RoleProfileTabView.h"

namespace Ashvane {

// The wishes of the current hero, even while the profile shows another hero.
class AbilityProfile : public RoleProfileTabView {
public:
    Engine::OptionalRef<Engine::SceneObject> MinorAbilityHostTrans;  // unused
    Engine::OptionalRef<Engine::Template> MinorAbilityTemplate;      // unused
    Engine::Ref<MainAbilityProfileItem> NormalAttackSlot, SpecialAttackSlot, DashSlot, BefallSlot;

    // Stays empty because the page doesn't depend on the hero being viewed.
    void OnViewRoleChanged(int) override {}

protected:
    void OnShow() override;
    void OnHide() override { ShowMinorIcons(0); }

private:
    void ShowWishes(const PlayerActor& hero);
    void ShowMinorIcons(std::size_t count);

    std::vector<MinorAbilityProfileItem*> m_MinorAbilityProfileItems;  // parts of the page
    std::size_t m_MinorCount = 0;                                      // number of cards that show a wish
};

void AbilityProfile::OnShow() {
    if (m_MinorAbilityProfileItems.empty()) m_MinorAbilityProfileItems = Object().Below<MinorAbilityProfileItem>(true);
    // The cards still hold their wishes from the last load, so their icons need only be made
    // visible again.
    if (IsDataLoaded) return ShowMinorIcons(m_MinorCount);
    if (const PlayerActor* const hero = Hero()) ShowWishes(*hero);
    IsDataLoaded = true;
}

// Goes through the owned wishes once and sorts them by slot. With three cards and five minor
// wishes, the last three owned fill cards 0 to 2; with two wishes, card 2 is cleared.
void AbilityProfile::ShowWishes(const PlayerActor& hero) {
    // Starts with null pointers, so a slot without a wish reaches SetAbility as null and is shown
    // as free. The values of WishSlot used here must stay below 5.
    std::array<Gameplay::GodWishAbility*, 5> slots{};  // indexed by slot; index 0 is unused
    m_MinorCount = 0;
    // The newest minor wishes come first; those without a card aren't shown.
    for (const auto& wish : hero.GodWish().GetOwned() | std::views::reverse) {
        const Tables::WishSlot slot = wish->Configuration().WishSlot;
        if (slot != Tables::WishSlot::None) {
            // A later pass overwrites an earlier one, so of two wishes in the same slot the one
            // owned first would stay.
            slots[std::size_t(slot)] = wish.get();
        } else if (m_MinorCount < m_MinorAbilityProfileItems.size()) {
            m_MinorAbilityProfileItems[m_MinorCount++]->SetAbility(*wish);
        }
    }
    for (std::size_t i = m_MinorCount; i < m_MinorAbilityProfileItems.size(); i++) {
        m_MinorAbilityProfileItems[i]->Clear();
    }
    NormalAttackSlot->SetAbility(slots[std::size_t(Tables::WishSlot::NormalAttack)]);
    SpecialAttackSlot->SetAbility(slots[std::size_t(Tables::WishSlot::SpecialAttack)]);
    DashSlot->SetAbility(slots[std::size_t(Tables::WishSlot::Dash)]);
    BefallSlot->SetAbility(slots[std::size_t(Tables::WishSlot::Befall)]);
}

// Switches the icons alone and leaves the wishes in the cards. A count of 0 hides them all.
void AbilityProfile::ShowMinorIcons(std::size_t count) {
    for (std::size_t i = 0; i < m_MinorAbilityProfileItems.size(); i++) {
        m_MinorAbilityProfileItems[i]->ImageAbilityIcon->Object().SetActive(i < count);
    }
}

DESCRIBE(AbilityProfile, (), MinorAbilityHostTrans, MinorAbilityTemplate, NormalAttackSlot, SpecialAttackSlot, DashSlot,
         BefallSlot);

CONTENT_KIND(Engine::Component, AbilityProfile);

}  // namespace Ashvane
