#pragma once

#include <vector>

#include "actors/Fwd.h"
#include "data/tables/Table.h"

namespace Ashvane {

// What somebody wants to try in the arena, by the ids of the rows. Without a hero or monsters its scene says who
// fights.
struct ArenaOrder {
    int Hero = 0;
    std::vector<int> Wishes, Buffs, Monsters;

    bool IsEmpty() const { return Hero == 0 && Wishes.empty() && Buffs.empty() && Monsters.empty(); }

    // Makes it this world's order, with the hero whom a wish belongs to when none is named. False when there is no such
    // row, or a wish is another hero's, which the log says.
    bool Take() const;
    static const ArenaOrder& Taken();

    void GrantWishes(PlayerActor& hero) const;  // each after those that it needs
    void RenewBuffs(PlayerActor& hero) const;   // those that he hasn't got
};

}  // namespace Ashvane
