#include "battle/tasks/PatrolTask.h"

namespace Ashvane {

// Strolls around the monster's position at the begin, until the hero comes near or another monster calls it to the
// fight.
class Hangout : public PatrolTask {
    void Execute() override;
    void Stop() override;
};

DESCRIBE(Hangout, (PatrolTask));

CONTENT_KIND(Engine::TreeNode, Hangout);

void Hangout::Execute() {
    if (!FindAI().empty()) return;
    Self()->ForceEnterBattleEvent = [this] { End(true); };
    const auto leave = [this, home = Self()->Position()] { return WalkAround(home, 0, AI()->HangoutRange); };
    Begin(Patrol(leave, AI()->HangoutIdleTime));
    Begin(EndWhen([this] { return IsNear(Player(), AI()->PursueRange); }));
}

void Hangout::Stop() {
    if (Self() != nullptr) Self()->ForceEnterBattleEvent = nullptr;
    PatrolTask::Stop();
}

}  // namespace Ashvane
