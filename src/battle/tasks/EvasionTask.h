#pragma once

#include "battle/tasks/MonsterMoveTask.h"

namespace Ashvane {

// A monster that gets away from the hero, to a place that the derived task finds.
class EvasionTask : public MonsterMoveTask {
protected:
    std::string Init() override { return FindAI(); }

    void GoTo(Engine::Vector3 destination, float tolerance);  // there it succeeds; it fails when it can't get on
    void LimitTime(float seconds);                            // after which it fails; for a place that is in doubt

private:
    Engine::Routine Arrive(Engine::Vector3 destination, float tolerance);
    Engine::Routine FailAt(float time);
};

}  // namespace Ashvane

DESCRIBE(Ashvane::EvasionTask, (Ashvane::MonsterMoveTask));
