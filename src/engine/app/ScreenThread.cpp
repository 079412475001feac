#include "engine/app/ScreenThread.h"

#include <chrono>
#include <utility>

#include "engine/app/Ending.h"
#include "engine/base/PerWorld.h"
#include "engine/render/XServer.h"

namespace Ashvane::Engine {

ScreenThread::ScreenThread() : m_Thread([this] { Serve(); }) {}

ScreenThread::~ScreenThread() {
    Run([this] { m_Ends = true; });
    m_Thread.join();
}

void ScreenThread::Serve() {
    XServer::Outlive();
    std::unique_lock lock(m_Lock);
    while (!m_Ends) {
        m_Changed.wait(lock, [&] { return m_Work != nullptr; });
        lock.unlock();
        std::exception_ptr error;
        try {
            (*m_Work)();
        } catch (...) {
            error = std::current_exception();
        }
        lock.lock();
        m_Error = std::move(error);
        m_Work = nullptr;
        m_Changed.notify_all();
    }
}

void ScreenThread::Run(const std::function<void()>& work) {
    using namespace std::chrono_literals;
    constexpr auto Step = 20ms;
    constexpr auto Patience = 300ms;  // with a frame that is being drawn when the program has to end
    auto waited = 0ms;
    std::unique_lock lock(m_Lock);
    m_Work = &work;
    m_Changed.notify_all();
    while (!m_Changed.wait_for(lock, Step, [&] { return m_Work == nullptr; })) {
        if (Ending::IsForced()) waited += Step;
        if (XServer::Trouble() != nullptr || waited >= Patience) PerWorld<Ending>().Leave();
    }
    if (XServer::Trouble() != nullptr) PerWorld<Ending>().Leave();
    if (m_Error) std::rethrow_exception(std::exchange(m_Error, nullptr));
}

}  // namespace Ashvane::Engine
