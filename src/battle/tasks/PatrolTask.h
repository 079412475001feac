#pragma once

#include <functional>

#include "battle/tasks/MonsterMoveTask.h"

namespace Ashvane {

// Lets the monster stroll. The derived tasks choose around what, and what ends the stroll.
class PatrolTask : public MonsterMoveTask {
protected:
    // These begin a walk. False: the monster can't walk there now; try again in the next frame. `WalkTo` goes to the
    // nearest point within `tolerance` where the monster can stand.
    bool WalkTo(Engine::Vector3 point, float tolerance);
    bool WalkAround(Engine::Vector3 center, float minDistance, float maxDistance);
    bool HasArrived();  // the monster has arrived, or is blocked

    // Walks again and again, resting for `rest` seconds in between.
    Engine::Routine Patrol(std::function<bool()> leave, float rest);
    Engine::Routine EndWhen(std::function<bool()> isOver);  // checks twice a second; the task succeeds when it is true
    bool IsNear(const Actor* actor, float range) const;     // distance over the ground; false without an actor
};

}  // namespace Ashvane

DESCRIBE(Ashvane::PatrolTask, (Ashvane::MonsterMoveTask));
