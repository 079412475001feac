// The kit against the game server of tools/server.
#include <fcntl.h>
#include <gtest/gtest.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <array>
#include <chrono>
#include <optional>

#include "engine/net/HttpCall.h"
#include "kit/protocol/schema/others.pb.h"
#include "kit/services/ServicesWorld.h"
#include "kit/services/account/AccountManager.h"
#include "kit/services/analytics/BIManager.h"
#include "kit/services/plugins/SDK.h"
#include "kit/services/remote/PlayerPropertiesManager.h"
#include "kit/services/transport/APIManager.h"
#include "support/FreshFolder.h"

namespace Halvexkit {
namespace {

using Network::API::APIManager;
using Network::API::Protocol::SHeartBeat;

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
        AccountManager::Instance().Login(Listen(), {});
        return Heard();
    }
    Engine::Listener<bool> Listen() {
        m_Result.reset();
        return Engine::Bind<&Device::Hear>(*this);
    }
    bool Heard() {  // what comes of it
        for (int frame = 0; frame < 100 && !m_Result; ++frame) World.Frame();
        EXPECT_TRUE(m_Result.has_value());
        return m_Result.value_or(false);
    }
    // In real time, since sockets have no other.
    template <class F> bool Until(F done) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(5);
        while (!done() && std::chrono::steady_clock::now() < end) World.Frame(0.0001f);
        return done();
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
    APIManager::Instance().HeartBeat();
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

// A login service whose player is known by his name.
class SocialNetwork : public Plexor::IUserLogin, public Engine::Tracked {
public:
    const Plexor::UserInfo* GetUserInfo() override { return &User; }
    bool CheckLoggedIn() override { return LoggedIn; }
    void Login(const std::vector<int>&) override {
        LoggedIn = Error.err == 0;
        Plexor::SDK::GetInstance().loginDispatcher.onLoginOver.Raise("test", &User, Error);
    }
    void ReauthToken(const std::vector<int>&) override {}
    void Logout() override {
        LoggedIn = false;
        Plexor::SDK::GetInstance().loginDispatcher.onLogoutOver.Raise("test", nullptr, {});
    }

    Plexor::UserInfo User{.userToken = "ada"};
    Plexor::SDKError Error;
    bool LoggedIn = false;
};

TEST_F(GameServerTest, ASocialAccountLeadsToItsPlayer) {
    const GameServer server(Players);
    Device phone(server.Url);
    StorageCommon& profile = phone.Start();
    profile.Name = "Ada";
    SocialNetwork network;
    Plexor::SDK::GetInstance().loginService = &network;
    AccountManager& account = AccountManager::Instance();
    ASSERT_TRUE(phone.Login());
    account.BindApple(phone.Listen(), {});
    EXPECT_FALSE(phone.Heard());  // there is no such service

    int cancels = 0;
    network.Error = {Plexor::SDKError::kErrorUserCanceled, 0, "no"};
    account.BindFacebook({}, Engine::BindClosure<>(phone, [&] { ++cancels; }));
    EXPECT_EQ(cancels, 1);
    network.Error = {};
    account.BindFacebook(phone.Listen(), {});
    EXPECT_TRUE(phone.Heard());
    EXPECT_EQ(profile.FacebookId.Get(), "ada");
    phone.Upload();
    account.LoginWithEmailAndPassword("grace@example.org", "x", phone.Listen());
    EXPECT_TRUE(phone.Heard());
    profile.FacebookId = "";
    account.BindFacebook(phone.Listen(), {});  // belongs to the first player, who is logged in instead
    EXPECT_TRUE(phone.Heard());
    EXPECT_EQ(profile.PlayerId, 1u);
    EXPECT_EQ(profile.Name.Get(), "Ada");
    account.LogoutWithFacebook(phone.Listen());
    EXPECT_TRUE(phone.Heard());
    EXPECT_FALSE(account.HasBindFacebook());
}

TEST_F(GameServerTest, TheSocketServesTheSameRequests) {
    const GameServer server(Players);
    Device phone(server.Url, {}, true);
    StorageCommon& profile = phone.Start();
    APIManager& transport = APIManager::Instance();
    int pushes = 0;
    transport.OnPush<SHeartBeat>(Engine::BindClosure<const SHeartBeat&>(phone, [&](const SHeartBeat&) { ++pushes; }));
    ASSERT_TRUE(phone.Login());
    ASSERT_TRUE(phone.Until([&] { return transport.WebsocketConnted(); }));

    const auto uploads = [&] {
        StorageManager& storage = StorageManager::Instance();
        return phone.Until([&] {
            storage.SyncForceRemote = true;  // again after a failure
            return storage.RemoteVersionACK() == storage.LocalVersion();
        });
    };
    profile.Name = std::string(3000, 'a');  // packed on its way
    EXPECT_TRUE(uploads());
    EXPECT_EQ(server.Stored(0, "name"), Engine::Json(profile.Name.Get()));
    for (const char* fault : {"short-ack", "wrong-key", "code=18"}) {
        server.Order("fault?request=CUpdateProfile&do=" + std::string(fault));
        profile.Name = fault;
        EXPECT_TRUE(uploads()) << fault;
    }
    server.Order("push?name=SHeartBeat");
    EXPECT_TRUE(phone.Until([&] { return pushes == 1; }));

    server.Order("drop");
    EXPECT_TRUE(phone.Until([&] { return !transport.WebsocketConnted(); }));
    phone.World.Run(11, 0.5f);
    EXPECT_TRUE(phone.Until([&] { return transport.WebsocketConnted(); }));
}

TEST_F(GameServerTest, AServerThatComesBackFindsItsPlayer) {
    Device phone("http://127.0.0.1:1", Phone.Path());
    phone.Start().Name = "Ada";
    EXPECT_FALSE(phone.Login());
    EXPECT_EQ(AccountManager::Instance().Status(), LoginStatus::LOGOUT);
    phone.World.Run(2);
    const GameServer server(Players);
    Device again(server.Url, Phone.Path());
    EXPECT_EQ(again.Start().Name.Get(), "Ada");
    ASSERT_TRUE(again.Login());
    EXPECT_EQ(server.Stored(0, "name"), Engine::Json("Ada"));
    again.World.Run(9, 0.1f);
    EXPECT_TRUE(server.Heard("CommonGameEventTypeLoginFailure"));  // it has waited in the settings
}

}  // namespace
}  // namespace Halvexkit
