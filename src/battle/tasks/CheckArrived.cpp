#include "battle/tasks/MonsterConditionTask.h"
#include "engine/navigation/NavAgent.h"

namespace Ashvane {

// The monster is close to its destination.
class CheckArrived : public MonsterConditionTask {
public:
    float ArriveDistance = 0;  // metres left to walk

private:
    bool Check() override { return Self()->Object().Get<Engine::NavAgent>()->RemainingDistance() <= ArriveDistance; }
};

DESCRIBE(CheckArrived, (), ArriveDistance);

CONTENT_KIND(Engine::TreeNode, CheckArrived);

}  // namespace Ashvane
