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

// A task that can move its monster. Most of them run routines, which end with the task.
class MonsterMoveTask : public MonsterActionTask {
public:
    Engine::Bound<Engine::Ref<Engine::NavAgent>> NavAgent;  // by default the monster's own

protected:
    std::string FindAI();  // reads `AI()`; returns an error text when the monster has no row for it
    const Tables::MonsterAI* AI() const { return m_AI; }

    Engine::Ref<Engine::NavAgent> Agent() const;
    bool Arrived() const { return Agent()->RemainingDistance() <= Agent()->Radius(); }
    bool Blocked();  // the monster hasn't come nearer to its destination for a second
    // The nearest point that the monster can walk to.
    std::optional<Engine::Vector3> Sample(Engine::Vector3 point, float distance) const;

    void SetOut() { m_Progress.reset(); }
    void Begin(Engine::Routine routine);  // the routine begins in the next frame
    void Stop() override;

private:
    struct Progress {
        float Left = 0;   // metres left to walk
        float Since = 0;  // game time
    };

    const Tables::MonsterAI* m_AI = nullptr;
    std::optional<Progress> m_Progress;  // the last progress; none before the monster sets out
    std::vector<std::shared_ptr<Task>> m_Tasks;
};

}  // namespace Ashvane

DESCRIBE(Ashvane::MonsterMoveTask, (), NavAgent);
