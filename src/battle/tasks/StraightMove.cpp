/*
 * Sends the agent to a point on the monster's forward line, at a random distance, and checks each
 * frame whether the walk is over.
 */
#include "battle/tasks/MonsterMoveTask.h"
#include "engine/base/Random.h"

namespace Ashvane {

// Moves the monster straight ahead. Fails when something stops it on the way.
class StraightMove : public MonsterMoveTask {
public:
    float RandomMoveMin = 0, RandomMoveMax = 0;  // metres

private:
    void Execute() override;
    void Update() override;

    Engine::Vector3 m_Destination;
};

DESCRIBE(StraightMove, (MonsterMoveTask), RandomMoveMin, RandomMoveMax);

CONTENT_KIND(Engine::TreeNode, StraightMove);

void StraightMove::Execute() {
    SetWalking();
    const float distance = Engine::Random::Float(RandomMoveMin, RandomMoveMax);
    m_Destination = Self()->Position() + Self()->Forward() * distance;
    Agent()->SetDestination(m_Destination);
}

void StraightMove::Update() {
    const bool stands = Agent()->RemainingDistance() <= 0.2f || !Agent()->HasPath() || Blocked();
    // However the walk ended, the straight distance to the destination decides: blocked 0.3 metres
    // before it still succeeds, blocked 2 metres before it fails.
    if (stands) End(Distance(Self()->Position(), m_Destination) < 0.5f);
}

}  // namespace Ashvane
