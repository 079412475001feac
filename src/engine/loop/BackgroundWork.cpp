#include "engine/loop/BackgroundWork.h"

#include <chrono>

#include "engine/loop/MainThread.h"

namespace Ashvane::Engine {

// Creates the main thread's queue first, so that it outlives the threads.
BackgroundWork::BackgroundWork() { MainThread::AnyPosted(); }

void BackgroundWork::Keep(std::future<void> running) {
    const auto status = [](const std::future<void>& work) { return work.wait_for(std::chrono::seconds(0)); };
    if (status(running) == std::future_status::deferred) return running.wait();  // no thread could be started
    std::erase_if(m_Running, [&](const auto& each) { return status(each) == std::future_status::ready; });
    m_Running.push_back(std::move(running));
}

void BackgroundWork::Finish() { m_Running.clear(); }  // the destructor of each future waits for its thread

}  // namespace Ashvane::Engine
