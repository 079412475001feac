/*
 * Looks up the monster's AI row, judges a walk by the agent's remaining distance, and owns the
 * routines that a task begins. The progress mark lasts from one call of `Blocked` to the next,
 * until `SetOut` clears it for a new walk or `Stop` clears it with the routines.
 */
#include "battle/tasks/MonsterMoveTask.h"

#include "core/time/Task.h"
#include "data/DataTableSystem.h"
#include "engine/loop/Time.h"
#include "engine/navigation/Navigation.h"

namespace Ashvane {

std::string MonsterMoveTask::FindAI() {
    const Tables::Table& table = Table();
    const Tables::Monster* const monster = table.MonsterByID.Find(Self()->ID);
    if (monster == nullptr) return "没有找到怪物ID对应的配置:" + std::to_string(Self()->ID);
    m_AI = table.MonsterAIByID.Find(monster->AIParam);
    return m_AI != nullptr ? "" : "没有找到怪物对应的AI参数:" + std::to_string(monster->AIParam);
}

Engine::Ref<Engine::NavAgent> MonsterMoveTask::Agent() const {
    return NavAgent.Empty() ? Self()->Object().Get<Engine::NavAgent>() : NavAgent.Get();
}

std::optional<Engine::Vector3> MonsterMoveTask::Sample(Engine::Vector3 point, float distance) const {
    return Engine::Navigation::Sample(point, distance, Self()->NavMeshQueryFilter());
}

bool MonsterMoveTask::Blocked() {
    const float left = Agent()->RemainingDistance();
    const float now = Engine::Time::Now();
    // Only a gain of more than 0.1 metres restarts the second: after a mark at 5 metres, 4.95
    // changes nothing, while 4.8 becomes the new mark.
    if (!m_Progress || left < m_Progress->Left - 0.1f) m_Progress = {left, now};
    return now - m_Progress->Since > 1;
}

void MonsterMoveTask::Begin(Engine::Routine routine) { m_Tasks.push_back(Task::Create(std::move(routine))); }

void MonsterMoveTask::Stop() {
    for (const auto& task : m_Tasks) task->Interrupt();
    m_Tasks.clear();
    SetOut();
}

}  // namespace Ashvane
