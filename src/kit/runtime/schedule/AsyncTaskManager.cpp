/*
 * Passes tasks from the main thread to one worker thread and back. AddTask appends to m_Tasks,
 * Work executes the front task and moves it to m_Finished, and OnFrame takes one finished task per
 * frame and calls its OnFinish. After StopThread the waiting tasks stay in m_Tasks until another
 * AddTask starts a new worker through StartWhenFree.
 */
#include "kit/runtime/schedule/AsyncTaskManager.h"

#include <algorithm>
#include <chrono>
#include <utility>

#include "engine/base/Error.h"
#include "engine/base/PerWorld.h"
#include "engine/base/Ref.h"
#include "engine/loop/Time.h"
#include "engine/scene/Objects.h"
#include "engine/scene/StartRoutine.h"
#include "kit/runtime/DebugUtil.h"

namespace Halvexkit {

namespace {

constexpr float LongestIdleTime = 300;  // seconds
constexpr std::chrono::milliseconds ShortestPause(1), Cycle(16);

struct Held {
    Engine::Ref<AsyncTaskManager> Manager;
};

}  // namespace

AsyncTaskManager& AsyncTaskManager::Instance() {
    Engine::Ref<AsyncTaskManager>& manager = Engine::PerWorld<Held>().Manager;
    if (!manager) manager = Engine::FindFirst<AsyncTaskManager>();
    if (!manager) {
        Engine::SceneObject& object = Engine::CreateObject(" AsyncTaskManager(Singleton)");
        manager = &object.Add<AsyncTaskManager>();
        Engine::Persist(object);
    }
    return *manager;
}

void AsyncTaskManager::AddTask(std::unique_ptr<AsyncTask::Task> task) {
    {
        std::lock_guard lock(m_Lock);
        m_Tasks.push_back(std::move(task));
    }
    m_Wake.notify_all();
    // m_Terminate is true before the first start and after StopThread; otherwise a worker is there
    // to take the task. m_StartPending keeps several calls before the start from launching several
    // routines.
    if (!m_Terminate || m_StartPending) return;
    m_StartPending = true;
    Engine::StartRoutine(*this, StartWhenFree());
}

void AsyncTaskManager::StopThread() {
    {
        std::lock_guard lock(m_Lock);  // without the lock, a worker that is about to wait would miss the notification
        m_Terminate = true;
    }
    m_Wake.notify_all();
    DebugUtil::Log("StopThread");
}

Engine::Routine AsyncTaskManager::StartWhenFree() {
    // Checks once per frame instead of joining at once, so that a long last task doesn't block the
    // main thread.
    do co_yield Engine::Wait::Frame();
    while (!m_Ended);  // the old worker may still run its last task
    StartThread();
    m_StartPending = false;
}

void AsyncTaskManager::StartThread() {
    // Assigning to a std::thread that is still joinable would terminate the program.
    if (m_Thread.joinable()) m_Thread.join();
    m_Terminate = m_Ended = false;
    m_IdleTime = 0;
    m_Thread = std::thread([this] {
        Work();
        m_Ended = true;
    });
    DebugUtil::Log("StartThread");
}

void AsyncTaskManager::Work() {
    std::unique_lock lock(m_Lock);
    while (!m_Terminate) {
        m_Wake.wait(lock, [&] { return m_Terminate || !m_Tasks.empty(); });
        if (m_Terminate) return;
        const auto start = std::chrono::steady_clock::now();
        AsyncTask::Task& task = *m_Tasks.front();  // only this thread removes tasks
        // AddTask can append during Execute, because push_back on a deque leaves references to its
        // elements valid. The running task stays in m_Tasks, so Idle returns false meanwhile.
        lock.unlock();
        try {
            task.Execute();
        } catch (...) {
            task.exception = std::current_exception();
        }
        lock.lock();
        m_Finished.push_back(std::move(m_Tasks.front()));
        m_Tasks.pop_front();
        // At most one short task in 16 ms, so that the worker doesn't slow frames down.
        const auto passed =
            std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::steady_clock::now() - start);
        // A task of 5 ms is followed by a pause of 11 ms, one of 40 ms by 1 ms. Only m_Terminate
        // ends the pause early; a new task doesn't.
        m_Wake.wait_for(lock, std::clamp(Cycle - passed, ShortestPause, Cycle), [&] { return m_Terminate.load(); });
    }
}

void AsyncTaskManager::OnFrame() {
    if (!m_Terminate) {
        m_IdleTime = Idle() ? m_IdleTime + Engine::Time::Delta() : 0;
        if (m_IdleTime >= LongestIdleTime) StopThread();
    }
    const std::unique_ptr<AsyncTask::Task> task = TakeFinished();
    if (task == nullptr) return;
    try {
        task->OnFinish();
    } catch (...) {
        DebugUtil::LogError(Engine::Describe(std::current_exception()));
    }
}

bool AsyncTaskManager::Idle() {
    std::lock_guard lock(m_Lock);
    return m_Tasks.empty() && m_Finished.empty();
}

std::unique_ptr<AsyncTask::Task> AsyncTaskManager::TakeFinished() {
    std::lock_guard lock(m_Lock);
    if (m_Finished.empty()) return nullptr;
    std::unique_ptr<AsyncTask::Task> task = std::move(m_Finished.front());
    m_Finished.pop_front();
    return task;
}

void AsyncTaskManager::OnDestroy() {
    StopThread();
    // The worker uses this object's members, so it must have ended before they are destroyed.
    if (m_Thread.joinable()) m_Thread.join();
}

}  // namespace Halvexkit
