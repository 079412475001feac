/*
 * Forces the death of the monster in the bound variable, which needn't be the tree's own. With an
 * empty reference it does nothing and still succeeds.
 */
#include "battle/tasks/MonsterActionTask.h"

namespace Ashvane {

// Kills one monster.
class RemoveMonster : public MonsterActionTask {
public:
    Engine::Bound<Engine::Ref<MonsterActor>> RemoveMonsterActor;

private:
    void Execute() override;
};

DESCRIBE(RemoveMonster, (), RemoveMonsterActor);

CONTENT_KIND(Engine::TreeNode, RemoveMonster);

void RemoveMonster::Execute() {
    if (const Engine::Ref<MonsterActor> monster = RemoveMonsterActor.Get()) monster->ForceDie(false);
    End(true);
}

}  // namespace Ashvane
