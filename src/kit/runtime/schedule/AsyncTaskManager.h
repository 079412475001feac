#pragma once

#include <atomic>
#include <condition_variable>
#include <deque>
#include <memory>
#include <mutex>
#include <thread>

#include "engine/loop/Routine.h"
#include "engine/scene/Component.h"
#include "kit/runtime/Fwd.h"
#include "kit/runtime/schedule/AsyncTask.h"

namespace Halvexkit {

// Runs tasks one after another on a thread of its own, and hands them back to the main thread, one a frame. The thread
// starts with the first task and ends after 5 minutes without any.
class AsyncTaskManager : public Engine::Component {
public:
    static AsyncTaskManager& Instance();

    void AddTask(std::unique_ptr<AsyncTask::Task> task);  // on the main thread
    void StopThread();  // after the task that runs; those behind it wait for the next one

protected:
    void OnFrame() override;
    void OnDestroy() override;  // waits for the task that runs

private:
    Engine::Routine StartWhenFree();
    void StartThread();
    void Work();
    std::unique_ptr<AsyncTask::Task> TakeFinished();
    bool Idle();

    std::mutex m_Lock;  // guards the two lists and the wake-up
    std::condition_variable m_Wake;
    std::deque<std::unique_ptr<AsyncTask::Task>> m_Tasks;     // the first one runs
    std::deque<std::unique_ptr<AsyncTask::Task>> m_Finished;  // wait for OnFinish
    std::atomic<bool> m_Terminate{true};                      // the worker is to end
    std::atomic<bool> m_Ended{true};                          // there is no worker
    std::thread m_Thread;
    bool m_StartPending = false;
    float m_IdleTime = 0;  // game time with both lists empty
};

}  // namespace Halvexkit
