#include "battle/MonsterSpawnSystem.h"
#include "battle/tasks/MonsterActionTask.h"
#include "core/systems/SystemController.h"

namespace Ashvane {

// Takes every monster out of the room, its own included.
class KillAllMonster : public MonsterActionTask {
    void Execute() override;
};

CONTENT_KIND(Engine::TreeNode, KillAllMonster);

void KillAllMonster::Execute() {
    SystemController::MonsterSpawnSystem->ClearAllMonster();
    End(true);
}

}  // namespace Ashvane
