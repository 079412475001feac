#include "battle/tasks/SummonTask.h"

#include <fmt/format.h>

#include "battle/MonsterSpawnSystem.h"
#include "battle/tasks/TreeUser.h"
#include "core/systems/SystemController.h"
#include "engine/behaviour/TreeOwner.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"

namespace Ashvane {

// The new monster counts from now on, although it is created later.
void SummonTask::Execute() {
    const int count = NowSummonCount.Get();
    if (MaxLimit && count >= LimitCount) return End(false);
    NowSummonCount.Set(count + 1);
    const auto arrive = [parent = SummonParentMonsterActor.Get()](MonsterActor& summoned) {
        // Lowest priority: it gives way to all others.
        summoned.Object().Get<Engine::NavAgent>()->AvoidancePriority = 51;
        summoned.GetBehaviorTree().Variables().Set("SummonParentMonsterActor", parent);
    };
    constexpr float Reach = 3;  // metres; the summoner may face a wall, so the nearest ground is searched
    const Engine::Vector3 wanted = SummonPosition();
    const auto ground = Engine::Navigation::Sample(wanted, Reach, Self()->NavMeshQueryFilter());
    SystemController::MonsterSpawnSystem->SpawnMonster(SummonId, ground.value_or(wanted), Self()->Rotation(), false,
                                                       Self()->IsElite(),
                                                       Engine::BindClosure(Engine::IdentityMark(), arrive));
    End(true);
}

std::string SummonTask::FindMistake(const TreeUser& user) const {
    return user.Table.MonsterByID.Find(SummonId) != nullptr ? "" : fmt::format("there is no monster {}", SummonId);
}

}  // namespace Ashvane
