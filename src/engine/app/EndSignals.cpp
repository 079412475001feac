#include "engine/app/EndSignals.h"

#include <atomic>

namespace Ashvane::Engine {

namespace {

constexpr std::array Signals = {SIGINT, SIGTERM, SIGHUP};

std::atomic<int> Last{0};  // one for the process, as signals are

}  // namespace

EndSignals::EndSignals() {
    Last = 0;
    for (std::size_t i = 0; i < Signals.size(); i++) {
        sigaction(Signals[i], nullptr, &m_Before[i]);
        if (m_Before[i].sa_handler == SIG_IGN) continue;  // started with nohup, for example
        struct sigaction handler{};
        handler.sa_handler = [](int signal) { Last = signal; };
        handler.sa_flags = int(SA_RESETHAND) | SA_RESTART;
        sigaction(Signals[i], &handler, nullptr);
    }
}

EndSignals::~EndSignals() {
    for (std::size_t i = 0; i < Signals.size(); i++) sigaction(Signals[i], &m_Before[i], nullptr);
}

int EndSignals::Received() { return Last; }

}  // namespace Ashvane::Engine
