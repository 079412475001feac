#pragma once

#include <memory>

#include "engine/base/Event.h"
#include "engine/loop/Routine.h"
#include "engine/loop/Routines.h"

namespace Ashvane {

// A routine that can be paused and interrupted, and that reports its end. It runs on an object that survives scene
// changes: after every wait, the routine must check whether the objects that it uses still exist. The running routine
// shares the task with its callers.
class Task : public std::enable_shared_from_this<Task> {
public:
    enum class TaskStatus { Unstart, Running, Paused, Interrupted, Finished };

    // The routine's first step runs in the next frame.
    static std::shared_ptr<Task> Create(Engine::Routine routine, bool autoStart = true);

    void SetCoroutine(Engine::Routine routine, bool autoStart);
    // Replaces the routine; the old one ends without raising `StoppedEvent`.
    void ReSet(Engine::Routine routine, bool autoStart);
    void Start();  // has an effect only once
    TaskStatus GetStatus() const { return m_Status; }

    // These take effect after the routine's current wait.
    void Pause();
    void UnPause();
    void Interrupt() { m_Status = TaskStatus::Interrupted; }

    Engine::Event<bool> StoppedEvent;  // true: interrupted, false: finished

private:
    static Engine::Routine CallWrapper(std::shared_ptr<Task> task, Engine::Routine routine);

    Engine::Routine m_Coroutine;  // empty once started
    TaskStatus m_Status = TaskStatus::Unstart;
    int m_Run = 0;  // counts the task's routines
    Engine::RoutineHandle m_ParentCoroutine;
};

}  // namespace Ashvane
