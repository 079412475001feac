/*
 * Gives strolling tasks their walks and two endless routines. `Patrol` retries `leave` each frame
 * until a walk begins, waits for `HasArrived`, halts, rests and starts over, but doesn't end the
 * task. `EndWhen`, run beside it, does that.
 */
#include "battle/tasks/PatrolTask.h"

#include "core/helpers/MathematicUtility.h"
#include "engine/base/Random.h"

namespace Ashvane {

bool PatrolTask::WalkTo(Engine::Vector3 point, float tolerance) {
    if (!Self()->ActiveAndEnabled()) return false;
    const std::optional<Engine::Vector3> place = Sample(point, tolerance);
    if (!place || !Agent()->SetDestination(*place) || !Agent()->HasPath()) return false;
    // Without this, the mark of the former walk would stay: if that one ended 0.5 metres short, a
    // new walk of 8 metres would show no progress against it and soon count as blocked.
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

Engine::Routine PatrolTask::Patrol(std::function<bool()> leave, float rest) {
    while (true) {
        while (!leave()) co_yield Engine::Wait::Frame();
        while (!HasArrived()) co_yield Engine::Wait::Frame();
        Halt();
        co_yield Engine::Wait::Seconds(rest);
    }
}

Engine::Routine PatrolTask::EndWhen(std::function<bool()> isOver) {
    while (true) {
        if (isOver()) End(true);
        co_yield Engine::Wait::Seconds(0.5f);
    }
}

bool PatrolTask::IsNear(const Actor* actor, float range) const {
    return actor != nullptr && MathematicUtility::GroundDistance(actor->Position(), Self()->Position()) <= range;
}

}  // namespace Ashvane
