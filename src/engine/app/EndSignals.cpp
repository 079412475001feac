#include "engine/app/EndSignals.h"

#include <atomic>
#include <ctime>

namespace Ashvane::Engine {

namespace {

constexpr std::array Signals = {SIGINT, SIGTERM, SIGHUP};

// One for the process, as signals are.
std::atomic<int> Last{0};
std::atomic<time_t> First{0};  // when the first request came, in seconds

// Desktops and terminals ask several times at once. Later requests mean that the program hangs, and end it.
void OnRequest(int signal) {
    constexpr time_t Patience = 3;  // seconds
    timespec now{};
    clock_gettime(CLOCK_MONOTONIC, &now);
    if (Last.exchange(signal) == 0) First = now.tv_sec;
    if (now.tv_sec - First < Patience) return;
    std::signal(signal, SIG_DFL);
    std::raise(signal);
}

}  // namespace

EndSignals::EndSignals() {
    Last = 0;
    for (std::size_t i = 0; i < Signals.size(); i++) {
        sigaction(Signals[i], nullptr, &m_Before[i]);
        if (m_Before[i].sa_handler == SIG_IGN) continue;  // started with nohup, for example
        struct sigaction handler{};
        handler.sa_handler = &OnRequest;
        handler.sa_flags = SA_RESTART;
        sigaction(Signals[i], &handler, nullptr);
    }
}

EndSignals::~EndSignals() {
    for (std::size_t i = 0; i < Signals.size(); i++) sigaction(Signals[i], &m_Before[i], nullptr);
}

int EndSignals::Received() { return Last; }

}  // namespace Ashvane::Engine
