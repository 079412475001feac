#include "battle/tasks/EvasionTask.h"
#include "engine/base/Random.h"

namespace Ashvane {

// Retreats: away from the hero when the last attack has hit, otherwise in a random direction.
class Retreat : public EvasionTask {
public:
    Engine::Bound<Engine::Vector3> AttackPosition;  // the monster's position during the attack
    Engine::Bound<bool> Hited;

private:
    void Execute() override;
    bool FoundRetreatPosition(Engine::Vector3& destination) const;  // false: the destination may be out of reach
};

DESCRIBE(Retreat, (EvasionTask), AttackPosition, Hited);

CONTENT_KIND(Engine::TreeNode, Retreat);

void Retreat::Execute() {
    SetWalking();
    Engine::Vector3 destination;
    const bool sure = FoundRetreatPosition(destination);
    GoTo(destination, Agent()->Radius() + 0.5f);
    if (!sure) LimitTime(AI()->RetreatMaxTime);
}

bool Retreat::FoundRetreatPosition(Engine::Vector3& destination) const {
    float distance = AI()->RetreatMaxDistance;
    const PlayerActor* const player = Player();
    if (Hited.Get() && player != nullptr) {
        distance = AI()->RetreatDistance;
        const Engine::Vector3 from = AttackPosition.Get(), way = from - player->Position();
        destination = Engine::Vector3{from.x, 0, from.z} + Normalize(Engine::Vector3{way.x, 0, way.z}) * distance;
    } else {
        const Engine::Quaternion side = Engine::AngleAxis(Engine::Random::Float(0, 360), {0, 1, 0});
        destination = Self()->Position() + side * Engine::Vector3{0, 0, distance};
    }
    const std::optional<Engine::Vector3> place = Sample(destination, distance);
    if (place) destination = *place;
    return place && Agent()->CanReach(*place);
}

}  // namespace Ashvane
