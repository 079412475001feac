#include "battle/tasks/MonsterConditionTask.h"

namespace Ashvane {

// It was sent to stroll about until it sees the hero.
class NeedHangout : public MonsterConditionTask {
    bool Check() override { return Self()->NeedHangout; }
};

CONTENT_KIND(Engine::TreeNode, NeedHangout);

}  // namespace Ashvane
