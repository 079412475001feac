#include "battle/tasks/PatrolTask.h"

#include "engine/base/Random.h"

namespace Ashvane {

bool PatrolTask::WalkTo(Engine::Vector3 point, float tolerance) {
    if (!Self()->ActiveAndEnabled()) return false;
    const std::optional<Engine::Vector3> place = Sample(point, tolerance);
    if (!place || !Agent()->SetDestination(*place) || !Agent()->HasPath()) return false;
    SetOut();
    SetWalking();
    return true;
}

bool PatrolTask::WalkAround(Engine::Vector3 center, float minDistance, float maxDistance) {
    const Engine::Quaternion side = Engine::AngleAxis(float(Engine::Random::Int(0, 360)), {0, 1, 0});
    const float distance = Engine::Random::Float(minDistance, maxDistance);
    return WalkTo(center + side * Engine::Vector3{0, 0, distance}, 1);
}

bool PatrolTask::HasArrived() { return Self()->ActiveAndEnabled() && (Arrived() || Blocked()); }

}  // namespace Ashvane
