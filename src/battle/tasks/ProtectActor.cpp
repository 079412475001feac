#include "battle/tasks/PatrolTask.h"

namespace Ashvane {

// Strolls around somebody, until the hero comes near. Without anybody to protect there is nothing to do.
class ProtectActor : public PatrolTask {
public:
    Engine::Bound<Engine::Ref<Actor>> CenterActor;
    float Range = 0;        // metres from him that it strolls, and within which it is on its post
    float AttackRange = 0;  // metres from itself at which the hero is too near
    float IdleTime = 0;     // seconds of rest after each way

private:
    void Execute() override;
};

}  // namespace Ashvane

DESCRIBE(Ashvane::ProtectActor, (Ashvane::PatrolTask), CenterActor, Range, AttackRange, IdleTime);

namespace Ashvane {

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
