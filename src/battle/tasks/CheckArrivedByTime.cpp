/*
 * Compares the distance left with the way the monster covers at its configured speed in the given
 * time: speed 3 and 2 seconds give a reach of 6.
 */
#include "battle/tasks/MonsterConditionTask.h"
#include "engine/navigation/NavAgent.h"

namespace Ashvane {

// The monster will reach its destination soon.
class CheckArrivedByTime : public MonsterConditionTask {
public:
    float LeftTime = 0;  // seconds

private:
    bool Check() override;
};

DESCRIBE(CheckArrivedByTime, (), LeftTime);

CONTENT_KIND(Engine::TreeNode, CheckArrivedByTime);

bool CheckArrivedByTime::Check() {
    const float reach = Self()->MonsterConfig().Speed * LeftTime;
    return Self()->Object().Get<Engine::NavAgent>()->RemainingDistance() <= reach;
}

}  // namespace Ashvane
