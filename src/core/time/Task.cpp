#include "core/time/Task.h"

#include <utility>

#include "core/systems/SystemController.h"
#include "core/time/TaskSystem.h"
#include "engine/scene/StartRoutine.h"

namespace Ashvane {

std::shared_ptr<Task> Task::Create(Engine::Routine routine, bool autoStart) {
    auto task = std::make_shared<Task>();
    task->SetCoroutine(std::move(routine), autoStart);
    return task;
}

void Task::SetCoroutine(Engine::Routine routine, bool autoStart) {
    m_Coroutine = std::move(routine);
    m_Status = TaskStatus::Unstart;
    m_Run++;
    if (autoStart) Start();
    SystemController::TaskSystem->Region(shared_from_this());
}

void Task::ReSet(Engine::Routine routine, bool autoStart) {
    Engine::StopRoutine(m_ParentCoroutine);
    SetCoroutine(std::move(routine), autoStart);
}

void Task::Start() {
    if (m_Status != TaskStatus::Unstart) return;
    m_Status = TaskStatus::Running;
    m_ParentCoroutine = Engine::StartRoutine(SystemController::TaskSystem->TaskHost(),
                                             CallWrapper(shared_from_this(), std::move(m_Coroutine)));
}

void Task::Pause() {
    if (m_Status != TaskStatus::Unstart) m_Status = TaskStatus::Paused;
}

void Task::UnPause() {
    if (m_Status != TaskStatus::Unstart) m_Status = TaskStatus::Running;
}

Engine::Routine Task::CallWrapper(std::shared_ptr<Task> task, Engine::Routine routine) {
    const int run = task->m_Run;
    co_yield Engine::Wait::Frame();
    while (task->m_Status != TaskStatus::Interrupted && task->m_Status != TaskStatus::Finished) {
        if (task->m_Status == TaskStatus::Paused) {
            co_yield Engine::Wait::Frame();
        } else if (routine.Step()) {
            try {
                co_yield routine.Current();
            } catch (...) {  // an error of a routine that this one waited for
                routine.Throw(std::current_exception());
            }
        } else if (task->m_Run != run) {  // the last step gave the task another routine
            co_return;
        } else {
            task->m_Status = TaskStatus::Finished;
        }
    }
    SystemController::TaskSystem->RemoveEmpty();
    task->StoppedEvent.Raise(task->m_Status == TaskStatus::Interrupted);
}

}  // namespace Ashvane
