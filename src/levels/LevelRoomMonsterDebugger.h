#pragma once

#include "actors/Fwd.h"

namespace Ashvane {

// Commands of the developers' panel that kill monsters. They do nothing while the player can't act.
class LevelRoomMonsterDebugger {
public:
    static void KillSingleMonster();  // kills the nearest monster; also sorts the list of monsters by distance
    static void KillAllMonster();
    // Compares the distance to the hero; 1 when `left` is farther.
    static int CompareMonsterByDistance(const Actor& left, const Actor& right);
};

}  // namespace Ashvane
