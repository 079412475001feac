#pragma once

#include <condition_variable>
#include <exception>
#include <functional>
#include <mutex>
#include <thread>

namespace Ashvane::Engine {

// Everything that speaks with the X server runs on this thread: the window, the renderer, message boxes. The game waits
// for it, but no longer once the program has to end: then it leaves from there (`Ending`).
class ScreenThread {
public:
    ScreenThread();
    ~ScreenThread();
    ScreenThread(const ScreenThread&) = delete;
    ScreenThread& operator=(const ScreenThread&) = delete;

    void Run(const std::function<void()>& work);  // returns when the work is done; rethrows its error

private:
    void Serve();

    std::mutex m_Lock;
    std::condition_variable m_Changed;
    const std::function<void()>* m_Work = nullptr;  // until it is done
    std::exception_ptr m_Error;
    bool m_Ends = false;
    std::thread m_Thread;
};

}  // namespace Ashvane::Engine
