#include "battle/MonsterSpawnSystem.h"
#include "battle/tasks/MonsterActionTask.h"
#include "core/systems/SystemController.h"

namespace Ashvane {

// Removes all monsters from the room, including its own.
class KillAllMonster : public MonsterActionTask {
    void Execute() override;
};

CONTENT_KIND(Engine::TreeNode, KillAllMonster);

void KillAllMonster::Execute() {
    SystemController::MonsterSpawnSystem->ClearAllMonster();
    End(true);
}

}  // namespace Ashvane
