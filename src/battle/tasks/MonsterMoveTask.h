#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "battle/tasks/MonsterActionTask.h"
#include "core/Fwd.h"
#include "data/rows/MonsterAI.h"
#include "engine/loop/Routine.h"
#include "engine/navigation/NavAgent.h"

namespace Ashvane {

// A task that moves its monster, or may. Most go on in routines, which end with the task.
class MonsterMoveTask : public MonsterActionTask {
public:
    Engine::Bound<Engine::Ref<Engine::NavAgent>> NavAgent;  // "own NavAgent" in the tree's variables

protected:
    std::string FindAI();  // with an error text when the monster's tuning is missing
    const Tables::MonsterAI* AI() const { return m_AI; }

    Engine::Ref<Engine::NavAgent> Agent() const { return NavAgent.Get(); }
    bool Arrived() const { return Agent()->RemainingDistance() <= Agent()->Radius(); }
    bool Blocked();  // it hasn't come nearer for a second: somebody is in its way, or stands where it wants to
    std::optional<Engine::Vector3> Sample(Engine::Vector3 point, float distance) const;  // where it can walk

    void SetOut() { m_Progress.reset(); }
    void Begin(Engine::Routine routine);  // its first step comes in the next frame
    void Stop() override;

private:
    struct Progress {
        float Left = 0;   // metres to go
        float Since = 0;  // game time
    };

    const Tables::MonsterAI* m_AI = nullptr;
    std::optional<Progress> m_Progress;  // the last; none before it sets out
    std::vector<std::shared_ptr<Task>> m_Tasks;
};

}  // namespace Ashvane

DESCRIBE(Ashvane::MonsterMoveTask, (), NavAgent);
