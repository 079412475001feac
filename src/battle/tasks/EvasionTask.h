#pragma once

#include "battle/tasks/MonsterMoveTask.h"

namespace Ashvane {

// Moves the monster away from the hero, to a place that the derived task chooses.
class EvasionTask : public MonsterMoveTask {
protected:
    std::string Init() override { return FindAI(); }

    // The task succeeds on arrival, and fails when the monster is stuck.
    void GoTo(Engine::Vector3 destination, float tolerance);
    void LimitTime(float seconds);  // the task fails after this time; for a place that may be out of reach

private:
    Engine::Routine Arrive(Engine::Vector3 destination, float tolerance);
    Engine::Routine FailAt(float time);
};

}  // namespace Ashvane

DESCRIBE(Ashvane::EvasionTask, (Ashvane::MonsterMoveTask));
