#include "engine/app/VirtualDisplay.h"

#include <fcntl.h>
#include <signal.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <array>
#include <cstdlib>
#include <string>
#include <utility>

namespace Ashvane::Engine {

namespace {

// Reads the display number, which the X server writes when it is ready. "" when the server couldn't start.
std::string ReadNumber(int from) {
    std::string number;
    char letter = 0;
    while (read(from, &letter, 1) == 1 && letter != '\n') number += letter;
    return number;
}

// Runs in the child process. The server ends when the parent does, even by a crash, and closes the inherited output
// streams.
[[noreturn]] void Serve(pid_t parent, const char* numberTo) {
    prctl(PR_SET_PDEATHSIG, SIGTERM);
    const int nowhere = open("/dev/null", O_RDWR);
    for (const int stream : {STDIN_FILENO, STDOUT_FILENO, STDERR_FILENO}) dup2(nowhere, stream);
    if (getppid() == parent) execlp("Xvfb", "Xvfb", "-displayfd", numberTo, "-nolisten", "tcp", "-noreset", nullptr);
    _exit(127);
}

}  // namespace

VirtualDisplay::VirtualDisplay() {
    std::array<int, 2> pipe{};
    if (::pipe(pipe.data()) != 0) return;
    const std::string end = std::to_string(pipe[1]);
    const pid_t parent = getpid();
    m_Server = fork();
    if (m_Server == 0) Serve(parent, end.c_str());
    close(pipe[1]);
    const std::string number = m_Server > 0 ? ReadNumber(pipe[0]) : "";
    close(pipe[0]);
    if (!number.empty()) {
        setenv("DISPLAY", (":" + number).c_str(), 1);
    } else if (m_Server > 0) {
        waitpid(std::exchange(m_Server, 0), nullptr, 0);
    }
}

VirtualDisplay::~VirtualDisplay() {
    if (m_Server <= 0) return;
    unsetenv("DISPLAY");
    kill(m_Server, SIGTERM);
    waitpid(m_Server, nullptr, 0);
}

}  // namespace Ashvane::Engine
