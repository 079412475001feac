#include "battle/tasks/PatrolTask.h"
#include "core/helpers/MathematicUtility.h"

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
    Engine::Routine Patrol();
    Engine::Routine WatchForPlayer();
};

}  // namespace Ashvane

DESCRIBE(Ashvane::ProtectActor, (Ashvane::PatrolTask), CenterActor, Range, AttackRange, IdleTime);

namespace Ashvane {

CONTENT_KIND(Engine::TreeNode, ProtectActor);

void ProtectActor::Execute() {
    if (!CenterActor.Get()) return End(true);
    Begin(Patrol());
    Begin(WatchForPlayer());
}

Engine::Routine ProtectActor::Patrol() {
    const auto leave = [this] {
        const Engine::Ref<Actor> center = CenterActor.Get();
        return center && WalkAround(center->Position(), 0, Range);
    };
    while (true) {
        while (!leave()) co_yield Engine::Wait::Frame();
        while (!HasArrived()) co_yield Engine::Wait::Frame();
        Halt();
        co_yield Engine::Wait::Seconds(IdleTime);
    }
}

Engine::Routine ProtectActor::WatchForPlayer() {
    const auto near = [this](const Actor* actor, float range) {
        return actor != nullptr && MathematicUtility::GroundDistance(actor->Position(), Self()->Position()) <= range;
    };
    while (true) {
        const Engine::Ref<Actor> center = CenterActor.Get();
        if (!center || (near(center.Get(), Range) && near(Player(), AttackRange))) End(true);
        co_yield Engine::Wait::Seconds(0.5f);
    }
}

}  // namespace Ashvane
