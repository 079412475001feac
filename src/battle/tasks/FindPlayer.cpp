#include "battle/MonsterSpawnSystem.h"
#include "battle/tasks/MonsterMoveTask.h"
#include "core/systems/SystemController.h"

namespace Ashvane {

// The monster notices the hero: it stops for a moment, then calls the monsters around it to the fight.
class FindPlayer : public MonsterMoveTask {
    std::string Init() override { return FindAI(); }
    void Execute() override;
    Engine::Routine Notice();
};

DESCRIBE(FindPlayer, (MonsterMoveTask));

CONTENT_KIND(Engine::TreeNode, FindPlayer);

void FindPlayer::Execute() {
    Halt();
    Begin(Notice());
}

Engine::Routine FindPlayer::Notice() {
    co_yield Engine::Wait::Seconds(AI()->FoundEnemyStopTime);
    const auto partners =
        SystemController::MonsterSpawnSystem->GetCharacterByRadius(Self()->Position(), AI()->PartnerNotifyRange);
    for (const MonsterActor* const partner : partners) partner->ForceEnterBattle();
    End(true);
}

}  // namespace Ashvane
