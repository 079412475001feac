#include "battle/tasks/MonsterConditionTask.h"

namespace Ashvane {

// The monster was created to stroll until it sees the hero.
class NeedHangout : public MonsterConditionTask {
    bool Check() override { return Self()->NeedHangout; }
};

CONTENT_KIND(Engine::TreeNode, NeedHangout);

}  // namespace Ashvane
