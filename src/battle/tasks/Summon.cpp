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

}  // namespace Ashvane

DESCRIBE(Ashvane::Summon, (Ashvane::SummonTask), Slot);

namespace Ashvane {

CONTENT_KIND(Engine::TreeNode, Summon);

}  // namespace Ashvane
