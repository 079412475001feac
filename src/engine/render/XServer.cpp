#include "engine/render/XServer.h"

#include <X11/Xlib.h>
#include <execinfo.h>
#include <poll.h>
#include <sys/prctl.h>
#include <unistd.h>

#include <array>
#include <atomic>
#include <csignal>

namespace Ashvane::Engine {

namespace {

constexpr std::array Crashes = {SIGSEGV, SIGBUS, SIGFPE, SIGILL, SIGABRT};

constexpr const char* ServerEnded = "The game can't be shown any longer: the X server has ended";
constexpr const char* WindowKilled = "The game can't be shown any longer: its window was closed by force";
constexpr const char* DrawingCrashed =
    "The game can't be shown any longer: drawing has crashed, in the game itself or in the graphics driver";

// One for the process, which has one X server.
std::atomic<const char*> trouble{nullptr};
std::atomic<int> watched{-1};
std::array<struct sigaction, Crashes.size()> usualCrashes;

// The window library shows message boxes in child processes. They end with the game or with the server.
pid_t game = 0;

void OutliveInChildren() {
    static const int once = pthread_atfork(nullptr, nullptr, [] { prctl(PR_SET_PDEATHSIG, SIGKILL); });
    static_cast<void>(once);
    game = getpid();
}

int StandStill(const char* why) {
    if (getpid() != game) _exit(1);
    const char* none = nullptr;
    trouble.compare_exchange_strong(none, why);
    while (true) pause();
}

// Threads of the screen are known by SIGTERM, which they block: a thread passes this on to those that it starts. A
// crash of another thread is none of the screen's: the instruction runs again and crashes as usual.
void OnCrash(int signal, siginfo_t*, void* context) {
    if (sigismember(&static_cast<ucontext_t*>(context)->uc_sigmask, SIGTERM) == 0) {
        for (std::size_t i = 0; i < Crashes.size(); i++) sigaction(Crashes[i], &usualCrashes[i], nullptr);
        return;
    }
    std::array<void*, 48> calls{};
    if (XServer::Trouble() == nullptr) {
        backtrace_symbols_fd(calls.data(), backtrace(calls.data(), int(calls.size())), STDERR_FILENO);
    }
    StandStill(DrawingCrashed);
}

void OutliveCrashes() {
    struct sigaction handler{};
    handler.sa_sigaction = &OnCrash;
    handler.sa_flags = SA_SIGINFO;
    for (std::size_t i = 0; i < Crashes.size(); i++) {
        struct sigaction before{};
        sigaction(Crashes[i], &handler, &before);
        if (before.sa_sigaction != &OnCrash) usualCrashes[i] = before;
    }
}

}  // namespace

void XServer::Outlive() {
    sigset_t mark;
    sigemptyset(&mark);
    sigaddset(&mark, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &mark, nullptr);
    OutliveCrashes();
    OutliveInChildren();
    std::signal(SIGPIPE, SIG_IGN);  // raised by writing to a server that has ended
    XSetIOErrorHandler([](Display*) { return StandStill(ServerEnded); });
    XSetErrorHandler([](Display*, XErrorEvent*) { return StandStill(WindowKilled); });
}

void XServer::Watch(int connection) { watched = connection; }

const char* XServer::Trouble() {
    pollfd connection{watched, 0, 0};  // ignored when it is -1
    if (poll(&connection, 1, 0) == 1) return ServerEnded;
    return trouble;
}

}  // namespace Ashvane::Engine
