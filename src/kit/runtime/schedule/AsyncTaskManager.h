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

// Runs tasks one after another on a thread of its own, and calls their `OnFinish` on the main thread, one per frame.
// The thread starts with the first task and ends after 5 minutes without any.
class AsyncTaskManager : public Engine::Component {
public:
    static AsyncTaskManager& Instance();

    void AddTask(std::unique_ptr<AsyncTask::Task> task);  // main thread only
    void StopThread();  // ends after the running task; the next `AddTask` starts a new thread for the others

protected:
    void OnFrame() override;
    void OnDestroy() override;  // waits for the running task

private:
    Engine::Routine StartWhenFree();
    void StartThread();
    void Work();
    std::unique_ptr<AsyncTask::Task> TakeFinished();
    bool Idle();

    std::mutex m_Lock;  // guards the two lists and `m_Wake`
    std::condition_variable m_Wake;
    std::deque<std::unique_ptr<AsyncTask::Task>> m_Tasks;     // the first one is running
    std::deque<std::unique_ptr<AsyncTask::Task>> m_Finished;  // waiting for `OnFinish`
    std::atomic<bool> m_Terminate{true};                      // tells the thread to end
    std::atomic<bool> m_Ended{true};                          // no thread is running
    std::thread m_Thread;
    bool m_StartPending = false;
    float m_IdleTime = 0;  // game time with both lists empty
};

}  // namespace Halvexkit
