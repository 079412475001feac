#pragma once

#include <span>

#include "levels/Fwd.h"

namespace Ashvane {

// Where the next monster of the room appears.
class RoomMonsterGenPointsHandler {
public:
    static void ManageRoomMonsterGenPoints(std::span<MonsterGenPoint* const> monsterGenPoints);  // those of a new room

    // A free point that is made for this monster, else one for its type, and that lies away from the hero. The one
    // nearest to him, or any. None when there is none.
    static MonsterGenPoint* GetMonsterGenPoint(int monsterID, bool isFirstWave, bool isNearest);
    static void ClearMonsterGenPointCd();  // whoever is still on his way doesn't keep his point any longer
};

}  // namespace Ashvane
