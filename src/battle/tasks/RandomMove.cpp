#include "battle/tasks/PatrolTask.h"
#include "engine/base/Random.h"

namespace Ashvane {

// Walks to a random point nearby.
class RandomMove : public PatrolTask {
public:
    float HangoutRange = 0;  // metres; the value of the monster's row replaces the authored one

private:
    std::string Init() override;
    void Execute() override { Begin(Stroll()); }
    Engine::Routine Stroll();
};

DESCRIBE(RandomMove, (PatrolTask), HangoutRange);

CONTENT_KIND(Engine::TreeNode, RandomMove);

std::string RandomMove::Init() {
    const std::string mistake = FindAI();
    if (mistake.empty()) HangoutRange = AI()->HangoutRange;
    return mistake;
}

Engine::Routine RandomMove::Stroll() {
    const auto leave = [this] {
        const Engine::Vector2 way = Engine::Random::InDisc() * HangoutRange;
        return WalkTo(Self()->Position() + Engine::Vector3{way.x, 0, way.y}, HangoutRange);
    };
    while (!leave()) co_yield Engine::Wait::Frame();
    while (!HasArrived()) co_yield Engine::Wait::Frame();
    End(true);
}

}  // namespace Ashvane
