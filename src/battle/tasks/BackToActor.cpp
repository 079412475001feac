#include "battle/tasks/PatrolTask.h"

namespace Ashvane {

// Walks to a point near an actor once, and rests there.
class BackToActor : public PatrolTask {
public:
    Engine::Bound<Engine::Ref<Actor>> CenterActor;
    float MinRange = 0, Range = 0;  // metres from the actor
    float IdleTime = 0;             // seconds

private:
    void Execute() override;
    Engine::Routine GoBack();
};

DESCRIBE(BackToActor, (PatrolTask), CenterActor, MinRange, Range, IdleTime);

CONTENT_KIND(Engine::TreeNode, BackToActor);

void BackToActor::Execute() {
    if (!CenterActor.Get()) return End(true);
    Begin(GoBack());
}

Engine::Routine BackToActor::GoBack() {
    while (const Engine::Ref<Actor> center = CenterActor.Get()) {
        if (WalkAround(center->Position(), MinRange, Range)) break;
        co_yield Engine::Wait::Frame();
    }
    while (CenterActor.Get() && !HasArrived()) co_yield Engine::Wait::Frame();
    Halt();
    co_yield Engine::Wait::Seconds(IdleTime);
    End(true);
}

}  // namespace Ashvane
