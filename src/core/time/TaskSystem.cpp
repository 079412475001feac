#include "core/time/TaskSystem.h"

#include "core/helpers/DontDestroy.h"
#include "core/time/Task.h"
#include "engine/scene/Objects.h"

namespace Ashvane {

TaskSystem::TaskSystem() : m_TaskHost(&Engine::CreateObject("@TaskSystem").Add<DontDestroy>()) {}

void TaskSystem::Region(const std::shared_ptr<Task>& task) {
    RemoveEmpty();
    m_Tasks.push_back(task);
}

void TaskSystem::RemoveEmpty() {
    while (!m_Tasks.empty()) {
        const std::shared_ptr<Task> last = m_Tasks.back().lock();
        if (last != nullptr && last->GetStatus() != Task::TaskStatus::Finished &&
            last->GetStatus() != Task::TaskStatus::Interrupted) {
            return;
        }
        m_Tasks.pop_back();
    }
}

void TaskSystem::OnEnd() {
    for (const std::weak_ptr<Task>& task : m_Tasks) {
        if (const std::shared_ptr<Task> alive = task.lock()) alive->Interrupt();
    }
    m_Tasks.clear();
}

}  // namespace Ashvane
