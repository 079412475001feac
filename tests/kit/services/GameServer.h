#pragma once

#include <fcntl.h>
#include <gtest/gtest.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <string>
#include <thread>

#include "engine/data/Faults.h"
#include "engine/data/Json.h"
#include "engine/net/HttpCall.h"
#include "kit/runtime/Fwd.h"

namespace Halvexkit {

// Runs tools/server as long as this object lives. Players are stored in the file `state` and outlive it. `files` is the
// folder that the server offers below /res/.
class GameServer {
public:
    explicit GameServer(const std::string& state, const std::string& files = ".") {
        std::array<int, 2> in{}, out{};
        EXPECT_EQ(pipe2(in.data(), O_CLOEXEC), 0);
        EXPECT_EQ(pipe2(out.data(), O_CLOEXEC), 0);
        posix_spawn_file_actions_t actions;
        posix_spawn_file_actions_init(&actions);
        posix_spawn_file_actions_adddup2(&actions, in[0], STDIN_FILENO);
        posix_spawn_file_actions_adddup2(&actions, out[1], STDOUT_FILENO);
        std::string program = "tools/server", port = "--port", none = "0", keep = "--state", file = state,
                    hand = "--files", folder = files;
        char* const arguments[] = {program.data(), port.data(), none.data(),   keep.data(),
                                   file.data(),    hand.data(), folder.data(), nullptr};
        EXPECT_EQ(posix_spawn(&m_Process, program.c_str(), &actions, nullptr, arguments, environ), 0);
        posix_spawn_file_actions_destroy(&actions);
        close(in[0]);
        close(out[1]);
        m_Input = in[1], m_Output = out[0];
        for (char c = 0; read(m_Output, &c, 1) == 1 && c != '\n';) Url += c;
        m_Reader = std::thread([output = m_Output] {  // a full pipe would stop the server
            std::array<char, 4096> rest{};
            while (read(output, rest.data(), rest.size()) > 0) continue;
        });
    }
    ~GameServer() {  // the server ends when its input is closed
        close(m_Input);
        m_Reader.join();
        waitpid(m_Process, nullptr, 0);
        close(m_Output);
    }
    GameServer(const GameServer&) = delete;
    GameServer& operator=(const GameServer&) = delete;

    Engine::Json Order(const std::string& order) const {
        Engine::Faults faults;
        const std::string answer = Engine::HttpGetNow(Url + "/test/" + order, 5).Body;
        return answer == "done\n" ? Engine::Json() : Engine::Json::Parse(answer, order, faults);
    }
    // A value from a player's profile on the server.
    Engine::Json Stored(std::size_t player, const std::string& name) const {
        const Engine::Json state = Order("state");
        Engine::Faults faults;
        const std::string profile = state["players"].At(player)["profile"]["json"].ValueText();
        return Engine::Json::Parse(profile, "profile", faults)["StorageCommon"][name];
    }
    bool Heard(const std::string& event) const {
        const Engine::Json state = Order("state");
        return std::ranges::any_of(state["events"].Items(),
                                   [&](const Engine::Json& one) { return one["name"] == Engine::Json(event); });
    }

    std::string Url;

private:
    pid_t m_Process = 0;
    int m_Input = -1, m_Output = -1;
    std::thread m_Reader;
};

}  // namespace Halvexkit
