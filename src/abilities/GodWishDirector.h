#pragma once

#include <memory>
#include <vector>

#include "abilities/Fwd.h"
#include "abilities/GodWishAbility.h"
#include "core/events/NiceDelegate.h"

namespace Ashvane {

// The wishes that gods have granted to the hero.
class GodWishDirector {
public:
    using Wishes = std::vector<std::unique_ptr<Gameplay::GodWishAbility>>;

    explicit GodWishDirector(AbilityDirector& abilityDirector) : m_AbilityDirector(abilityDirector) {}

    NiceDelegate<Gameplay::GodWishAbility&> OnAcquire, OnDeprive;  // raised after the change

    // Replaces the wish in the same slot. False: the hero owns the wish already, or lacks wishes that it requires.
    bool Acquire(const Tables::GodWish& godWish, int level, int quality);
    // The same without checking the required wishes: for a loaded run, whose hero met the conditions earlier.
    bool AcquireUnchecked(const Tables::GodWish& godWish, int level, int quality);
    void Deprive(Gameplay::GodWishAbility& godWish);  // destroys the wish when the hero owns it
    void Clear() { m_Owned.clear(); }  // the hero's ability director deprives the abilities of the wishes

    const Wishes& GetOwned() const { return m_Owned; }                    // in the order of their acquisition
    Gameplay::GodWishAbility* TryGetOwned(int godWishID) const;           // none when the hero doesn't own it
    Gameplay::GodWishAbility* TryGetAtSlot(Tables::WishSlot slot) const;  // none for `WishSlot::None`, too
    bool AlreadyOwned(int godWishID) const { return TryGetOwned(godWishID) != nullptr; }
    bool AlreadyOwnedAtSlot(Tables::WishSlot slot) const { return TryGetAtSlot(slot) != nullptr; }

    bool CheckPreposition(const Tables::GodWish& godWish) const;  // the hero owns enough of the required wishes
    bool EnsurePrepositionGroup(const Tables::GodWish::PrepositionGroup& group) const;

private:
    AbilityDirector& m_AbilityDirector;
    Wishes m_Owned;
};

}  // namespace Ashvane
