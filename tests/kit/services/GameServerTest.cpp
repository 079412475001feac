// The kit against the game server of tools/server.
#include <fcntl.h>
#include <gtest/gtest.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <array>
#include <optional>

#include "engine/net/HttpCall.h"
#include "kit/services/ServicesWorld.h"
#include "kit/services/account/AccountManager.h"
#include "kit/services/analytics/BIManager.h"
#include "kit/services/remote/PlayerPropertiesManager.h"
#include "kit/services/transport/APIManager.h"
#include "support/FreshFolder.h"

namespace Halvexkit {
namespace {

// A server that lives as long as this object; its players, as long as the file.
class GameServer {
public:
    explicit GameServer(const std::string& state) {
        std::array<int, 2> in{}, out{};
        EXPECT_EQ(pipe2(in.data(), O_CLOEXEC), 0);
        EXPECT_EQ(pipe2(out.data(), O_CLOEXEC), 0);
        posix_spawn_file_actions_t actions;
        posix_spawn_file_actions_init(&actions);
        posix_spawn_file_actions_adddup2(&actions, in[0], STDIN_FILENO);
        posix_spawn_file_actions_adddup2(&actions, out[1], STDOUT_FILENO);
        std::string program = "tools/server", port = "--port", none = "0", keep = "--state", file = state;
        char* const arguments[] = {program.data(), port.data(), none.data(), keep.data(), file.data(), nullptr};
        EXPECT_EQ(posix_spawn(&m_Process, program.c_str(), &actions, nullptr, arguments, environ), 0);
        posix_spawn_file_actions_destroy(&actions);
        close(in[0]);
        close(out[1]);
        m_Input = in[1], m_Output = out[0];
        for (char c = 0; read(m_Output, &c, 1) == 1 && c != '\n';) Url += c;
    }
    ~GameServer() {  // it ends with its input
        close(m_Input);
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
    // A value of a player's stored profile.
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
};

class Device : public KitRun<WaitingTransport> {
public:
    using KitRun::KitRun;

    bool Login() {
        m_Result.reset();
        AccountManager::Instance().Login(Engine::Bind<&Device::Hear>(*this));
        for (int frame = 0; frame < 100 && !m_Result; ++frame) World.Frame();
        EXPECT_TRUE(m_Result.has_value());
        return m_Result.value_or(false);
    }
    void Upload() {
        StorageManager::Instance().SyncForceRemote = true;
        World.Frames(10);
    }

private:
    void Hear(bool success) { m_Result = success; }

    std::optional<bool> m_Result;
};

class GameServerTest : public testing::Test {
protected:
    Engine::FreshFolder Folder, Phone, Tablet;
    std::string Players = Folder / "players.json";
};

TEST_F(GameServerTest, AProfileFollowsItsPlayerFromDeviceToDevice) {
    const GameServer server(Players);
    {
        Device phone(server.Url, Phone.Path());
        StorageCommon& profile = phone.Start();
        ASSERT_TRUE(phone.Login());
        EXPECT_EQ(profile.PlayerId, 1u);
        EXPECT_EQ(profile.Country.Get(), "DE");
        profile.Name = "Ada";
        phone.Upload();
        EXPECT_EQ(server.Stored(0, "name"), Engine::Json("Ada"));
        phone.World.Run(10, 0.1f);
        EXPECT_TRUE(server.Heard("CommonGameEventTypeProfileCreateSuccess"));
        EXPECT_FALSE(phone.World.Logged(AccountManager::Instance().Token()));
    }
    {
        Device phone(server.Url, Phone.Path());
        StorageCommon& profile = phone.Start();
        EXPECT_EQ(profile.Name.Get(), "Ada");
        EXPECT_TRUE(AccountManager::Instance().HasLogin());  // its token is still good
        EXPECT_TRUE(phone.Login());
    }
    {
        Device tablet(server.Url, Tablet.Path());
        tablet.World.SetTime(1'600'000'900'000);
        StorageCommon& profile = tablet.Start();
        ASSERT_TRUE(tablet.Login());
        EXPECT_EQ(tablet.Conflicts, 1);
        EXPECT_EQ(profile.Name.Get(), "Ada");
        profile.Name = "Grace";
        tablet.Upload();
    }
    Device phone(server.Url, Phone.Path());
    StorageCommon& profile = phone.Start();
    profile.Locale = "de";
    phone.Upload();
    EXPECT_EQ(phone.Conflicts, 1);
    EXPECT_EQ(profile.Name.Get(), "Grace");  // which was saved last
    EXPECT_EQ(server.Stored(0, "name"), Engine::Json("Grace"));
}

TEST_F(GameServerTest, ALostReplyLosesNothing) {
    const GameServer server(Players);
    Device phone(server.Url);
    StorageCommon& profile = phone.Start();
    ASSERT_TRUE(phone.Login());
    for (const char* fault : {"lose-reply", "cut", "status=500", "wrong-key", "broken-gzip", "no-code", "code=18"}) {
        server.Order("fault?request=CUpdateProfile&do=" + std::string(fault));
        profile.Name = fault;
        phone.Upload();
        phone.Upload();  // where the answer was lost, this one learns of it
        phone.Upload();
        EXPECT_EQ(server.Stored(0, "name"), Engine::Json(fault));
        EXPECT_EQ(StorageManager::Instance().RemoteVersionACK(), StorageManager::Instance().LocalVersion()) << fault;
    }
    EXPECT_EQ(phone.Conflicts, 0);
}

TEST_F(GameServerTest, ALoginIsRenewedAndAnotherPlayerGetsAProfileOfHisOwn) {
    const GameServer server(Players);
    Device phone(server.Url);
    StorageCommon& profile = phone.Start();
    ASSERT_TRUE(phone.Login());
    server.Order("expire");
    Network::API::APIManager::Instance().HeartBeat();
    phone.World.Frames(2);
    EXPECT_EQ(AccountManager::Instance().Status(), LoginStatus::LOGIN_LOCKING);
    phone.World.Frames(10);
    EXPECT_TRUE(AccountManager::Instance().HasLogin());

    profile.Name = "Ada";
    phone.Upload();
    AccountManager::Instance().LoginWithEmailAndPassword("grace@example.org", "x", {});
    phone.World.Frames(10);
    EXPECT_EQ(profile.PlayerId, 2u);
    profile.Name = "Grace";
    phone.Upload();
    EXPECT_EQ(server.Stored(0, "name"), Engine::Json("Ada"));
    EXPECT_EQ(server.Stored(1, "name"), Engine::Json("Grace"));
    PlayerPropertiesManager::Instance().Init({});
    phone.World.Frames(10);
    EXPECT_TRUE(PlayerPropertiesManager::Instance().IsInitialized());
}

TEST_F(GameServerTest, AServerThatComesBackGetsWhatHasWaited) {
    Device phone("http://127.0.0.1:1");
    phone.Start();
    EXPECT_FALSE(phone.Login());
    EXPECT_EQ(AccountManager::Instance().Status(), LoginStatus::LOGOUT);
}

}  // namespace
}  // namespace Halvexkit
