#pragma once

#include <memory>

#include "engine/base/Event.h"
#include "engine/loop/Routine.h"
#include "engine/loop/Routines.h"

namespace Ashvane {

// A step-wise routine that can be paused and interrupted, and that says when it has ended. It runs on an object that
// survives scene changes: its code must ask after every wait whether what it works on still exists.
// Shared by its running part and by whoever wants to influence it.
class Task : public std::enable_shared_from_this<Task> {
public:
    enum class TaskStatus { Unstart, Running, Paused, Interrupted, Finished };

    // The routine's first step comes in the next frame.
    static std::shared_ptr<Task> Create(Engine::Routine routine, bool autoStart = true);

    void SetCoroutine(Engine::Routine routine, bool autoStart);
    void ReSet(Engine::Routine routine, bool autoStart);  // the routine that ran ends without a word
    void Start();                                         // only once
    TaskStatus GetStatus() const { return m_Status; }

    // These take effect when the wait that the routine is in has passed.
    void Pause();
    void UnPause();
    void Interrupt() { m_Status = TaskStatus::Interrupted; }

    Engine::Event<bool> StoppedEvent;  // true: interrupted, false: ran to its end

private:
    static Engine::Routine CallWrapper(std::shared_ptr<Task> task, Engine::Routine routine);

    Engine::Routine m_Coroutine;  // until it is started
    TaskStatus m_Status = TaskStatus::Unstart;
    int m_Run = 0;  // counts the routines it was given
    Engine::RoutineHandle m_ParentCoroutine;
};

}  // namespace Ashvane
