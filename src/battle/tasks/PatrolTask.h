#pragma once

#include <functional>

#include "battle/tasks/MonsterMoveTask.h"

namespace Ashvane {

// A monster that strolls. The derived tasks say around what, and what ends it.
class PatrolTask : public MonsterMoveTask {
protected:
    // These begin to walk there. False when the monster can't now: ask again in the next frame.
    bool WalkTo(Engine::Vector3 point, float tolerance);  // to the nearest place where one can stand
    bool WalkAround(Engine::Vector3 center, float minDistance, float maxDistance);
    bool HasArrived();  // there, or as near as it gets

    Engine::Routine Patrol(std::function<bool()> leave, float rest);  // one walk after the other, with seconds between
    Engine::Routine EndWhen(std::function<bool()> isOver);            // asks twice a second, and succeeds then
    bool IsNear(const Actor* actor, float range) const;               // over the ground; nobody is never near
};

}  // namespace Ashvane

DESCRIBE(Ashvane::PatrolTask, (Ashvane::MonsterMoveTask));
