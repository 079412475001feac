#include "battle/RoomMonsterGenPointsHandler.h"
#include "battle/tasks/SummonTask.h"
#include "levels/MonsterGenPoint.h"

namespace Ashvane {

// Summons a monster at one of the room's spawn points, or beside the summoner when none is free.
class SummonInLevel : public SummonTask {
    Engine::Vector3 SummonPosition() const override;
};

DESCRIBE(SummonInLevel, (SummonTask));

CONTENT_KIND(Engine::TreeNode, SummonInLevel);

Engine::Vector3 SummonInLevel::SummonPosition() const {
    const MonsterGenPoint* const point = RoomMonsterGenPointsHandler::GetMonsterGenPoint(SummonId, false, false);
    if (point != nullptr) return point->GetTransform().Position();
    return Self()->SlotPoint().GetSlotPosition(TransformSlot::Summon);
}

}  // namespace Ashvane
