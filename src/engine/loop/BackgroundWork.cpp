#include "engine/loop/BackgroundWork.h"

#include <chrono>

#include "engine/loop/MainThread.h"

namespace Ashvane::Engine {

// Creates the main thread's queue first, so that it outlives the threads.
BackgroundWork::BackgroundWork() { MainThread::AnyPosted(); }

void BackgroundWork::Keep(std::future<void> running) {
    std::erase_if(m_Running, [](const std::future<void>& each) {
        return each.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    });
    m_Running.push_back(std::move(running));
}

void BackgroundWork::Finish() { m_Running.clear(); }  // the destructor of each future waits for its thread

}  // namespace Ashvane::Engine
