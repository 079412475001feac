#include "actors/DescribeActors.h"
#include "battle/tasks/SummonTask.h"

namespace Ashvane {

// Summons a monster at a slot of the summoner.
class Summon : public SummonTask {
public:
    TransformSlot Slot{};

private:
    Engine::Vector3 SummonPosition() const override { return Self()->SlotPoint().GetSlotPosition(Slot); }
};

DESCRIBE(Summon, (SummonTask), Slot);

CONTENT_KIND(Engine::TreeNode, Summon);

}  // namespace Ashvane
