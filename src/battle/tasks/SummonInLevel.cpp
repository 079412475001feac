#include "battle/RoomMonsterGenPointsHandler.h"
#include "battle/tasks/SummonTask.h"
#include "levels/MonsterGenPoint.h"

namespace Ashvane {

// Another monster comes into the room where monsters come in; beside the summoner when all these places are taken.
class SummonInLevel : public SummonTask {
    Engine::Vector3 SummonPosition() const override;
};

}  // namespace Ashvane

DESCRIBE(Ashvane::SummonInLevel, (Ashvane::SummonTask));

namespace Ashvane {

CONTENT_KIND(Engine::TreeNode, SummonInLevel);

Engine::Vector3 SummonInLevel::SummonPosition() const {
    const MonsterGenPoint* const point = RoomMonsterGenPointsHandler::GetMonsterGenPoint(SummonId, false, false);
    if (point != nullptr) return point->GetTransform().Position();
    return Self()->SlotPoint().GetSlotPosition(TransformSlot::Summon);
}

}  // namespace Ashvane
