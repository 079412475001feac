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

    NiceDelegate<Gameplay::GodWishAbility&> OnAcquire, OnDeprive;  // when it is done

    // Takes the place of the wish in the same slot. False: he owns it already, or lacks what it builds on.
    bool Acquire(const Tables::GodWish& godWish, int level, int quality);
    bool Restore(const Tables::GodWish& godWish, int level, int quality);  // of a save: it asks for nothing before it
    void Deprive(Gameplay::GodWishAbility& godWish);                       // which ends with it
    void Clear() { m_Owned.clear(); }  // their abilities are taken from him by his ability director

    const Wishes& GetOwned() const { return m_Owned; }                    // in the order in which he got them
    Gameplay::GodWishAbility* TryGetOwned(int godWishID) const;           // none: he doesn't own it
    Gameplay::GodWishAbility* TryGetAtSlot(Tables::WishSlot slot) const;  // none, too, for wishes without a slot
    bool AlreadyOwned(int godWishID) const { return TryGetOwned(godWishID) != nullptr; }
    bool AlreadyOwnedAtSlot(Tables::WishSlot slot) const { return TryGetAtSlot(slot) != nullptr; }

    bool CheckPreposition(const Tables::GodWish& godWish) const;  // he owns enough of what it builds on
    bool EnsurePrepositionGroup(const Tables::GodWish::PrepositionGroup& group) const;

private:
    AbilityDirector& m_AbilityDirector;
    Wishes m_Owned;
};

}  // namespace Ashvane
