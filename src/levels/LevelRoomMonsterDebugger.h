#pragma once

#include "actors/Fwd.h"

namespace Ashvane {

// For developers: hits that nobody survives. Nothing happens while the player can't act.
class LevelRoomMonsterDebugger {
public:
    static void KillSingleMonster();  // the nearest
    static void KillAllMonster();
    static int CompareMonsterByDistance(const Actor& left, const Actor& right);  // to the hero; 1: left is farther
};

}  // namespace Ashvane
