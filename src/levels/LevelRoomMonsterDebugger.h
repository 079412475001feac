#pragma once

#include "actors/Fwd.h"

namespace Ashvane {

// For developers: hits that nobody survives. Nothing happens while the player can't act.
class LevelRoomMonsterDebugger {
public:
    static void KillSingleMonster();  // the nearest; the list of monsters is sorted by distance then
    static void KillAllMonster();
    static int CompareMonsterByDistance(const Actor& left, const Actor& right);  // to the hero; 1: left is farther
};

}  // namespace Ashvane
