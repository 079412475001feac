#pragma once

#include <vector>

#include "actors/Fwd.h"

namespace Ashvane {

// The options of the command line for the arena, as ids of table rows. Without a hero or monsters, those of the scene
// are used.
struct ArenaOrder {
    int Hero = 0;
    std::vector<int> Wishes, Buffs, Monsters;

    bool IsEmpty() const { return Hero == 0 && Wishes.empty() && Buffs.empty() && Monsters.empty(); }

    // Makes this the order of the world. Without a hero, the hero who can have the wishes is chosen. False, after
    // logging the reason, when a row doesn't exist or a wish belongs to another hero.
    bool Take() const;
    static const ArenaOrder& Taken();

    void GrantWishes(PlayerActor& hero) const;  // each after the wishes that it requires
    void RenewBuffs(PlayerActor& hero) const;   // adds those that the hero doesn't have at the moment
};

}  // namespace Ashvane
