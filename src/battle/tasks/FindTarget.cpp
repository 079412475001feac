#include "battle/tasks/MonsterActionTask.h"

namespace Ashvane {

// Stores the hero as the target of the fight.
class FindTarget : public MonsterActionTask {
public:
    Engine::Bound<Engine::Ref<Actor>> Target;

private:
    void Execute() override;
};

DESCRIBE(FindTarget, (), Target);

CONTENT_KIND(Engine::TreeNode, FindTarget);

void FindTarget::Execute() {
    Target.Set(Player());
    End(true);
}

}  // namespace Ashvane
