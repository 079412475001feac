/*
 * Keeps the hero's wishes, one for each slot other than None, and grants or removes their
 * abilities along with them. An acquisition refuses a wish that is owned, deprives the one in the
 * same slot and only then stores the new one, so listeners hear OnDeprive for the old wish before
 * OnAcquire for the new.
 */
#include "abilities/GodWishDirector.h"

#include <algorithm>

namespace Ashvane {

using Gameplay::GodWishAbility;

bool GodWishDirector::Acquire(const Tables::GodWish& godWish, int level, int quality) {
    return CheckPreposition(godWish) && AcquireUnchecked(godWish, level, quality);
}

bool GodWishDirector::AcquireUnchecked(const Tables::GodWish& godWish, int level, int quality) {
    // Checked before the slot is emptied, so a refused wish doesn't cost the hero the one that is
    // there.
    if (AlreadyOwned(godWish.ID)) return false;
    if (GodWishAbility* const replaced = TryGetAtSlot(godWish.WishSlot)) Deprive(*replaced);
    auto wish = std::make_unique<GodWishAbility>(godWish, level, quality);
    wish->AcquireAbility(m_AbilityDirector);
    OnAcquire.Invoke(*m_Owned.emplace_back(std::move(wish)));
    return true;
}

void GodWishDirector::Deprive(GodWishAbility& godWish) {
    const auto found = std::ranges::find(m_Owned, godWish.ID, &GodWishAbility::ID);
    std::unique_ptr<GodWishAbility> last;  // keeps the wish alive until all listeners have been called
    if (found != m_Owned.end()) {
        last = std::move(*found);
        m_Owned.erase(found);
    }
    // Also reached for a wish that isn't in the list: its ability is still deprived and the event
    // raised.
    godWish.DepriveAbility();
    OnDeprive.Invoke(godWish);
}

GodWishAbility* GodWishDirector::TryGetOwned(int godWishID) const {
    const auto found = std::ranges::find(m_Owned, godWishID, [](const auto& wish) { return wish->ID; });
    return found != m_Owned.end() ? found->get() : nullptr;
}

GodWishAbility* GodWishDirector::TryGetAtSlot(Tables::WishSlot slot) const {
    if (slot == Tables::WishSlot::None) return nullptr;
    const auto found =
        std::ranges::find(m_Owned, slot, [](const auto& wish) { return wish->Configuration().WishSlot; });
    return found != m_Owned.end() ? found->get() : nullptr;
}

bool GodWishDirector::CheckPreposition(const Tables::GodWish& godWish) const {
    return std::ranges::all_of(godWish.GetPrepositionGroups(),
                               [&](const auto& group) { return EnsurePrepositionGroup(group); });
}

bool GodWishDirector::EnsurePrepositionGroup(const Tables::GodWish::PrepositionGroup& group) const {
    // A group of three IDs that requires two is met by any two of them.
    const auto owned = std::ranges::count_if(group.GodWishIDs(), [&](int id) { return AlreadyOwned(id); });
    return owned >= group.RequireCount();
}

}  // namespace Ashvane
