#include "battle/tasks/PatrolTask.h"
#include "core/helpers/MathematicUtility.h"

namespace Ashvane {

// Strolls around the place where it stands, until the hero comes near or somebody calls it to the fight.
class Hangout : public PatrolTask {
    void Execute() override;
    void Stop() override;

    Engine::Routine Patrol(Engine::Vector3 home);
    Engine::Routine WatchForPlayer();
};

}  // namespace Ashvane

DESCRIBE(Ashvane::Hangout, (Ashvane::PatrolTask));

namespace Ashvane {

CONTENT_KIND(Engine::TreeNode, Hangout);

void Hangout::Execute() {
    if (!FindAI().empty()) return;
    Self()->ForceEnterBattleEvent = [this] { End(true); };
    Begin(Patrol(Self()->GetTransform().Position()));
    Begin(WatchForPlayer());
}

void Hangout::Stop() {
    if (Self() != nullptr) Self()->ForceEnterBattleEvent = nullptr;
    PatrolTask::Stop();
}

Engine::Routine Hangout::Patrol(Engine::Vector3 home) {
    while (true) {
        while (!WalkAround(home, 0, AI()->HangoutRange)) co_yield Engine::Wait::Frame();
        while (!HasArrived()) co_yield Engine::Wait::Frame();
        Halt();
        co_yield Engine::Wait::Seconds(AI()->HangoutIdleTime);
    }
}

Engine::Routine Hangout::WatchForPlayer() {
    while (true) {
        const PlayerActor* const player = Player();
        if (player != nullptr &&
            MathematicUtility::GroundDistance(player->Position(), Self()->Position()) <= AI()->PursueRange) {
            End(true);
        }
        co_yield Engine::Wait::Seconds(0.5f);
    }
}

}  // namespace Ashvane
