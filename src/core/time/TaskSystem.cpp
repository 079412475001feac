#include "core/time/TaskSystem.h"

#include "core/helpers/DontDestroy.h"
#include "core/time/Task.h"
#include "engine/scene/Objects.h"

namespace Ashvane {

TaskSystem::TaskSystem() : m_TaskHost(&Engine::CreateObject("@TaskSystem").Add<DontDestroy>()) {}

namespace {

bool HasEnded(const std::weak_ptr<Task>& task) {
    const std::shared_ptr<Task> alive = task.lock();
    return alive == nullptr || alive->GetStatus() == Task::TaskStatus::Finished ||
           alive->GetStatus() == Task::TaskStatus::Interrupted;
}

}  // namespace

void TaskSystem::Region(const std::shared_ptr<Task>& task) {
    RemoveEmpty();
    // Ended tasks before one that still runs must not let the list grow.
    if (m_Tasks.size() == m_Tasks.capacity()) std::erase_if(m_Tasks, &HasEnded);
    m_Tasks.push_back(task);
}

void TaskSystem::RemoveEmpty() {
    while (!m_Tasks.empty() && HasEnded(m_Tasks.back())) m_Tasks.pop_back();
}

void TaskSystem::OnEnd() {
    for (const std::weak_ptr<Task>& task : m_Tasks) {
        if (const std::shared_ptr<Task> alive = task.lock()) alive->Interrupt();
    }
    m_Tasks.clear();
}

}  // namespace Ashvane
