#include "engine/app/Ending.h"

#include <fcntl.h>
#include <fmt/format.h>
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/mman.h>
#include <sys/socket.h>
#include <sys/un.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <cstdlib>
#include <fstream>
#include <iterator>
#include <random>
#include <thread>
#include <vector>

#include "engine/app/Program.h"
#include "engine/app/VirtualDisplay.h"
#include "engine/files/Settings.h"
#include "engine/scene/Objects.h"
#include "support/EnvironmentVariable.h"
#include "support/SmallContent.h"

namespace Ashvane::Engine {
namespace {

// Changes in each frame and is saved at the end.
class Progress : public Component {
public:
    int* Reached = nullptr;

protected:
    void OnFrame() override { ++*Reached; }
    void OnQuit() override { Settings::SetInt("Progress", *Reached); }
};

// This process's connections to its X server, oldest first: the first one only stays open, the second has the window,
// the last one draws.
std::vector<int> XConnections() {
    std::vector<int> connections;
    for (int file = 3; file < 1024; file++) {
        sockaddr_un address{};
        socklen_t size = sizeof address;
        if (getpeername(file, reinterpret_cast<sockaddr*>(&address), &size) != 0) continue;
        // The path of an abstract socket begins with a zero.
        const std::string_view path(address.sun_path, sizeof address.sun_path);
        if (path.find(".X11-unix") != path.npos) connections.push_back(file);
    }
    return connections;
}

int XConnection(std::size_t number) {
    while (XConnections().size() <= number) std::this_thread::yield();
    return XConnections()[number];
}

// The server closes the window with its connection, as when a desktop kills it. Waits for the next connection, since
// this one could still be opening.
void KillWindow() {
    XConnection(2);
    shutdown(XConnection(1), SHUT_RDWR);
}

struct End {
    const char* What;
    void (*Happens)(pid_t xServer);
    const char* Message;
};

constexpr const char* NoScreen = "The game can't be shown any longer";

// The later ones are what may happen when a player logs out.
constexpr End Ends[] = {
    {"the system asks for it", [](pid_t) { kill(getpid(), SIGTERM); }, ""},
    {"the window is killed", [](pid_t) { KillWindow(); }, NoScreen},
    {"the X server is killed", [](pid_t xServer) { XConnection(0), kill(xServer, SIGKILL); }, NoScreen},
    {"the X server ends during the end", [](pid_t xServer) { kill(getpid(), SIGTERM), kill(xServer, SIGTERM); }, ""},
    {"the X server doesn't answer", [](pid_t xServer) { kill(xServer, SIGSTOP), kill(getpid(), SIGTERM); }, ""},
    {"the window is killed with the X server", [](pid_t xServer) { KillWindow(), kill(xServer, SIGTERM); }, NoScreen},
};

class EndingTest : public testing::Test {
protected:
    EndingTest() {
        m_Content.Add("Room", "scene", R"({ "bare": true, "objects": [] })");
        *m_Reached = 0;
    }
    ~EndingTest() override { munmap(m_Reached, sizeof(int)); }

    // Plays in a process and on a display of its own. Returns how the process has ended: see `wait`.
    int Play(const End& end, std::chrono::milliseconds after) {
        const EnvironmentVariable usual("DISPLAY", "");
        const VirtualDisplay display;
        const pid_t player = fork();
        if (player == 0) {
            alarm(30);  // seconds; a process that doesn't end by itself is a failure
            dup2(open(m_Log.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600), STDERR_FILENO);
            std::thread([&] {
                std::this_thread::sleep_for(after);
                end.Happens(display.Server());
            }).detach();
            std::_Exit(RunProgram(Game(), {}));
        }
        int status = 0;
        waitpid(player, &status, 0);
        kill(display.Server(), SIGCONT);  // one that was stopped can't end
        return status;
    }

    Options Game() {
        Options options;
        options.DataFolder = m_Saves.Path();
        options.Scene = "Room";
        options.Content = m_Content.Path();
        options.Begin = [&] {
            SceneObject& object = CreateObject("Game");
            Persist(object);
            object.Add<Progress>().Reached = m_Reached;
            return true;
        };
        return options;
    }

    int Saved() {
        Options options = Game();
        int saved = 0;
        options.Headless = true;
        options.Frames = 0;
        options.Begin = [&] { return saved = Settings::Int("Progress"), true; };
        EXPECT_EQ(RunProgram(options, {}), 0);
        return saved;
    }

    std::string Log() const {
        std::ifstream file(m_Log);
        return {std::istreambuf_iterator(file), {}};
    }

    SmallContent m_Content;
    FreshFolder m_Saves;
    std::string m_Log = m_Saves / "log";
    // Shared with the other process.
    int* const m_Reached =
        static_cast<int*>(mmap(nullptr, sizeof(int), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
};

TEST_F(EndingTest, WhateverEndsTheGameItFirstSavesThenLeaves) {
    std::mt19937 moments(7);
    for (int round = 0; round < 2; round++) {
        for (const End& end : Ends) {
            const std::chrono::milliseconds after(moments() % 1500);
            SCOPED_TRACE(fmt::format("{} after {} ms", end.What, after.count()));
            const int status = Play(end, after);
            EXPECT_TRUE(WIFEXITED(status)) << "ended by signal " << WTERMSIG(status);
            EXPECT_NE(WEXITSTATUS(status), 0);
            EXPECT_NE(Log().find(end.Message), std::string::npos) << Log();
            EXPECT_EQ(Saved(), *m_Reached);
        }
    }
}

TEST_F(EndingTest, NoMessageHoldsItBack) {
    const DataFolder other(Game());
    constexpr const char* Shown = "already running";
    for (const End& end : {End{"the system asks for it", [](pid_t) { kill(getpid(), SIGTERM); }, Shown},
                           End{"the X server is killed", [](pid_t xServer) { kill(xServer, SIGKILL); }, Shown}}) {
        const int status = Play(end, std::chrono::milliseconds(500));
        EXPECT_TRUE(WIFEXITED(status)) << end.What;
        EXPECT_NE(Log().find(end.Message), std::string::npos) << Log();
    }
}

}  // namespace
}  // namespace Ashvane::Engine
