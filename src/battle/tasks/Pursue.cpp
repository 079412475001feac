#include "battle/tasks/MonsterMoveTask.h"

namespace Ashvane {

// Pursues the hero until the hero is within attack range.
class Pursue : public MonsterMoveTask {
public:
    Engine::Bound<Engine::Ref<Actor>> Target;  // ignored: the target is always the hero

private:
    void Execute() override;
    void RunTo(const PlayerActor& player) const;
    Engine::Routine RunAfterPlayer();
};

DESCRIBE(Pursue, (MonsterMoveTask), Target);

CONTENT_KIND(Engine::TreeNode, Pursue);

void Pursue::Execute() {
    if (!FindAI().empty()) return;
    SetWalking();
    Begin(RunAfterPlayer());
}

Engine::Routine Pursue::RunAfterPlayer() {
    while (true) {
        if (const PlayerActor* const player = Player()) RunTo(*player);
        co_yield Engine::Wait::Frame();
        if (Player() != nullptr && Agent()->RemainingDistance() < AI()->AttackRange) End(true);
        co_yield Engine::Wait::Seconds(0.2f);
    }
}

// The destination is where the two bodies touch.
void Pursue::RunTo(const PlayerActor& player) const {
    const Engine::Vector3 direction = Normalize(player.Position() - Self()->Position());
    Agent()->SetDestination(player.Position() - direction * (Self()->Radius() + player.Radius()));
}

}  // namespace Ashvane
