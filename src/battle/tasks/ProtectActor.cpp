#include "battle/tasks/PatrolTask.h"

namespace Ashvane {

// Strolls around an actor until the hero comes near. Without an actor the task succeeds at once.
class ProtectActor : public PatrolTask {
public:
    Engine::Bound<Engine::Ref<Actor>> CenterActor;
    float Range = 0;        // metres around the actor in which the monster strolls and protects
    float AttackRange = 0;  // metres from the monster at which the hero is too near
    float IdleTime = 0;     // seconds of rest after each walk

private:
    void Execute() override;
};

DESCRIBE(ProtectActor, (PatrolTask), CenterActor, Range, AttackRange, IdleTime);

CONTENT_KIND(Engine::TreeNode, ProtectActor);

void ProtectActor::Execute() {
    if (!CenterActor.Get()) return End(true);
    const auto leave = [this] {
        const Engine::Ref<Actor> center = CenterActor.Get();
        return center && WalkAround(center->Position(), 0, Range);
    };
    const auto isOver = [this] {
        const Engine::Ref<Actor> center = CenterActor.Get();
        return !center || (IsNear(center.Get(), Range) && IsNear(Player(), AttackRange));
    };
    Begin(Patrol(leave, IdleTime));
    Begin(EndWhen(isOver));
}

}  // namespace Ashvane
