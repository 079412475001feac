/*
 * Reaches into the behaviour tree of the summoner and takes one off its `NowSummonCount`. An empty
 * reference skips this, and the task succeeds either way.
 */
#include "battle/tasks/MonsterActionTask.h"
#include "engine/behaviour/TreeOwner.h"

namespace Ashvane {

// Lowers the summoner's count of summoned monsters, if the summoner still lives.
class ReduceSummonParentSummonCount : public MonsterActionTask {
public:
    Engine::Bound<Engine::Ref<MonsterActor>> SummonParentMonsterActor;

private:
    void Execute() override;
};

DESCRIBE(ReduceSummonParentSummonCount, (), SummonParentMonsterActor);

CONTENT_KIND(Engine::TreeNode, ReduceSummonParentSummonCount);

void ReduceSummonParentSummonCount::Execute() {
    if (const Engine::Ref<MonsterActor> parent = SummonParentMonsterActor.Get()) {
        Engine::Blackboard& variables = parent->GetBehaviorTree().Variables();
        // Nothing here stops the count at zero, so the task must run just once for each summoned
        // monster.
        variables.Set("NowSummonCount", variables.Get<int>("NowSummonCount") - 1);
    }
    End(true);
}

}  // namespace Ashvane
