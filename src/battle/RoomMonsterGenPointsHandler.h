#pragma once

#include <span>

#include "levels/Fwd.h"

namespace Ashvane {

// Chooses the points where the monsters of the room appear.
class RoomMonsterGenPointsHandler {
public:
    // Call it for each new room.
    static void ManageRoomMonsterGenPoints(std::span<MonsterGenPoint* const> monsterGenPoints);

    // A free point away from the hero: one for this monster, or else one for the monster's type. The nearest one to the
    // hero or any of them; none when no point is free.
    static MonsterGenPoint* GetMonsterGenPoint(int monsterID, bool isFirstWave, bool isNearest);
    static void ClearMonsterGenPointCd();  // frees points whose monster is still being created
};

}  // namespace Ashvane
