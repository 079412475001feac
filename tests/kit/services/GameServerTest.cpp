// Tests the kit with the game server of tools/server.
#include <gtest/gtest.h>

#include <chrono>
#include <optional>

#include "kit/protocol/schema/bi.pb.h"
#include "kit/protocol/schema/others.pb.h"
#include "kit/runtime/events/AccountEvents.h"
#include "kit/services/GameServer.h"
#include "kit/services/ServicesWorld.h"
#include "kit/services/account/AccountManager.h"
#include "kit/services/analytics/BIManager.h"
#include "kit/services/plugins/SDK.h"
#include "kit/services/remote/PlayerPropertiesManager.h"
#include "kit/services/transport/APIManager.h"
#include "support/FreshFolder.h"
#include "support/Reports.h"

namespace Halvexkit {
namespace {

using Network::API::APIManager;
using Network::API::Protocol::BiEventCommon;
using Network::API::Protocol::SHeartBeat;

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
    bool Heard() {  // the result of the callback from `Listen`
        for (int frame = 0; frame < 100 && !m_Result; ++frame) World.Frame();
        EXPECT_TRUE(m_Result.has_value());
        return m_Result.value_or(false);
    }
    // Waits in real time, because sockets don't follow the game's clock.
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
        EXPECT_TRUE(AccountManager::Instance().HasLogin());  // the stored token is still valid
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
    EXPECT_EQ(profile.Name.Get(), "Grace");  // the copy that was saved last wins
    EXPECT_EQ(server.Stored(0, "name"), Engine::Json("Grace"));
}

TEST_F(GameServerTest, ALostReplyLosesNothing) {
    const GameServer server(Players);
    Device phone(server.Url);
    StorageCommon& profile = phone.Start();
    ASSERT_TRUE(phone.Login());
    for (const char* fault :
         {"lose-reply", "twice", "cut", "status=500", "wrong-key", "broken-gzip", "no-code", "code=18"}) {
        server.Order("fault?request=CUpdateProfile&do=" + std::string(fault));
        profile.Name = fault;
        phone.Upload();
        phone.Upload();  // if the first answer was lost, this upload finds out
        phone.Upload();
        EXPECT_EQ(server.Stored(0, "name"), Engine::Json(fault));
        EXPECT_EQ(StorageManager::Instance().RemoteVersionACK(), StorageManager::Instance().LocalVersion()) << fault;
    }
    EXPECT_EQ(phone.Conflicts, 0);
}

TEST_F(GameServerTest, NeitherDoesALostReplyToTheFirstUpload) {
    const GameServer server(Players);
    Device phone(server.Url);
    StorageCommon& profile = phone.Start();
    server.Order("fault?request=CCreateProfile&do=lose-reply");
    EXPECT_FALSE(phone.Login());
    profile.Name = "Ada";
    phone.Upload();  // learns that the server has a copy
    phone.Upload();
    EXPECT_EQ(profile.Name.Get(), "Ada");
    EXPECT_EQ(server.Stored(0, "name"), Engine::Json("Ada"));
}

// The phone's upload never arrives, but the tablet's next one does.
TEST_F(GameServerTest, AnotherDevicesUploadIsntTakenForALostOne) {
    const GameServer server(Players);
    const auto start = [&](const Engine::FreshFolder& folder, int second, auto play) {
        Device device(server.Url, folder.Path());
        device.World.SetTime(1'600'000'000'000 + second * 1000);
        StorageCommon& profile = device.Start();
        EXPECT_TRUE(device.Login());
        device.Upload();
        play(device, profile);
    };
    const auto change = [](Device& device, StorageCommon& profile, const char* name) {
        profile.Name = name;
        device.Upload();
    };
    start(Phone, 0, [](Device&, StorageCommon&) {});
    start(Tablet, 0, [](Device&, StorageCommon&) {});
    start(Phone, 100, [&](Device& phone, StorageCommon& profile) {
        server.Order("fault?request=CUpdateProfile&do=status=500");
        change(phone, profile, "Ada");
    });
    start(Tablet, 200, [&](Device& tablet, StorageCommon& profile) { change(tablet, profile, "Grace"); });
    start(Phone, 300, [&](Device& phone, StorageCommon& profile) {
        EXPECT_EQ(profile.Name.Get(), "Grace");
        profile.FacebookName = "G.";
        phone.Upload();
        EXPECT_EQ(server.Stored(0, "name"), Engine::Json("Grace"));
    });
}

TEST_F(GameServerTest, AConflictThatNobodyHandlesEndsWithTheNewerProfile) {
    const GameServer server(Players);
    for (const std::string& folder : {Phone.Path(), Tablet.Path()}) {
        Device device(server.Url, folder);
        EventManager::Instance().Unsubscribe(*device.ConflictHandler);
        StorageCommon& profile = device.Start();
        EXPECT_TRUE(device.Login());
        EXPECT_EQ(profile.Name.Get(), folder == Phone.Path() ? "" : "Ada");
        profile.Name = "Ada";
        device.Upload();
    }
}

TEST_F(GameServerTest, ASecondAnswerIsNotTakenForTheNextRequests) {
    const GameServer server(Players);
    Device phone(server.Url);
    phone.Start();
    ASSERT_TRUE(phone.Login());
    server.Order("fault?request=CHeartBeat&do=twice");
    server.Order("fault?request=CHeartBeat&do=late=0.05");  // the second answer to the first request comes before
    for (int request = 0; request < 2; ++request) {
        APIManager::Instance().HeartBeat();
        phone.World.Frames(3);
        EXPECT_GT(APIManager::Instance().GetLastSyncServerTime(), 0u);
    }
}

TEST_F(GameServerTest, AnHourWithoutTheServerCostsOldEventsOnly) {
    const GameServer server(Players);
    Device phone(server.Url);
    StorageCommon& profile = phone.Start();
    ASSERT_TRUE(phone.Login());
    phone.Servers.ServerIsAway = true;
    BIManager::Instance().SendCommonOpsEvent("early", "", BiEventCommon::COMMON_OPS_EVENT_ACTION_SHOW_ENTRY, {});
    profile.Name = "Ada";
    phone.World.Run(3600, 0.5f);
    BIManager::Instance().SendCommonOpsEvent("late", "", BiEventCommon::COMMON_OPS_EVENT_ACTION_PLAY, {});
    phone.Servers.ServerIsAway = false;
    server.Order("clock?seconds=3601");  // the login has expired, too
    phone.World.Run(65, 0.1f);
    EXPECT_EQ(server.Stored(0, "name"), Engine::Json("Ada"));
    EXPECT_EQ(phone.Conflicts, 0);
    EXPECT_TRUE(AccountManager::Instance().HasLogin());
    EXPECT_FALSE(server.Heard("CommonOpsEventActionShowEntry")) << "given up after six tries";
    EXPECT_TRUE(server.Heard("CommonOpsEventActionPlay"));
}

TEST_F(GameServerTest, ALoginOnAnotherDeviceEndsThisOneForGood) {
    const GameServer server(Players);
    {
        Device phone(server.Url, Phone.Path());
        phone.Start();
        ASSERT_TRUE(phone.Login());
    }
    {
        Device phone(server.Url, Phone.Path());
        phone.World.SetTime(1'600'003'601'000);
        phone.Start();
        EXPECT_EQ(AccountManager::Instance().Status(), LoginStatus::TOKEN_EXPIRED) << "after an hour";
        server.Order("other-device");
        phone.World.Frames(20);
        EXPECT_EQ(AccountManager::Instance().Status(), LoginStatus::LOGOUT);
        EXPECT_EQ(AccountManager::Instance().RefreshToken(), "");
    }
    Device phone(server.Url, Phone.Path());
    phone.World.SetTime(1'600'003'700'000);
    phone.Start();
    EXPECT_EQ(AccountManager::Instance().Status(), LoginStatus::LOGOUT) << "the ended login isn't tried again";
    EXPECT_TRUE(phone.Login());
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
    profile.RevenueUSDCents = 999;
    const std::string device = profile.DeviceId;
    phone.Upload();
    AccountManager::Instance().LoginWithEmailAndPassword("grace@example.org", "x", {});
    phone.World.Frames(10);
    EXPECT_EQ(profile.PlayerId, 2u);
    EXPECT_EQ(server.Stored(1, "name"), Engine::Json(""));
    EXPECT_EQ(server.Stored(1, "revenueUSDCents"), Engine::Json(0));
    EXPECT_EQ(server.Stored(1, "deviceId"), Engine::Json(device));
    profile.Name = "Grace";
    phone.Upload();
    EXPECT_EQ(server.Stored(0, "name"), Engine::Json("Ada"));
    EXPECT_EQ(server.Stored(1, "name"), Engine::Json("Grace"));
    PlayerPropertiesManager::Instance().Init({});
    phone.World.Frames(10);
    EXPECT_TRUE(PlayerPropertiesManager::Instance().IsInitialized());
}

// A login service with one scripted player.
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

TEST_F(GameServerTest, ASocialAccountLogsItsPlayerIn) {
    const GameServer server(Players);
    Device phone(server.Url);
    StorageCommon& profile = phone.Start();
    profile.Name = "Ada";
    SocialNetwork network;
    Plexor::SDK::GetInstance().loginService = &network;
    AccountManager& account = AccountManager::Instance();
    ASSERT_TRUE(phone.Login());
    account.BindApple(phone.Listen(), {});
    EXPECT_FALSE(phone.Heard());  // Apple's service doesn't exist here

    int cancels = 0;
    network.Error = {Plexor::Constants::kErrorUserCanceled, 0, "no"};
    account.BindFacebook({}, Engine::BindClosure(phone, [&] { ++cancels; }));
    EXPECT_EQ(cancels, 1);
    network.Error = {};
    account.BindFacebook(phone.Listen(), {});
    EXPECT_TRUE(phone.Heard());
    EXPECT_EQ(profile.FacebookId.Get(), "ada");
    phone.Upload();
    account.LoginWithEmailAndPassword("grace@example.org", "x", phone.Listen());
    EXPECT_TRUE(phone.Heard());
    EXPECT_FALSE(account.HasBindFacebook());
    account.BindFacebook(phone.Listen(), {});  // the account belongs to the first player, who is logged in instead
    EXPECT_TRUE(phone.Heard());
    EXPECT_EQ(profile.PlayerId, 1u);
    EXPECT_EQ(profile.Name.Get(), "Ada");
    account.LogoutWithFacebook(phone.Listen());
    EXPECT_TRUE(phone.Heard());
    EXPECT_FALSE(account.HasBindFacebook());
}

TEST_F(GameServerTest, TheSocketServesTheSameRequests) {
    const GameServer server(Players);
    {
        Device phone(server.Url, Phone.Path());
        phone.Start();
        ASSERT_TRUE(phone.Login());
    }
    Device phone(server.Url, Phone.Path(), true);
    StorageCommon& profile = phone.Start();
    APIManager& transport = APIManager::Instance();
    int pushes = 0;
    transport.OnPush<SHeartBeat>(Engine::BindClosure(phone, [&](const SHeartBeat&) { ++pushes; }));
    ASSERT_TRUE(phone.Login());
    ASSERT_TRUE(phone.Until([&] { return transport.WebsocketConnted(); }));

    const auto uploads = [&] {
        StorageManager& storage = StorageManager::Instance();
        return phone.Until([&] {
            storage.SyncForceRemote = true;  // repeats the upload after a failure
            return storage.RemoteVersionACK() == storage.LocalVersion();
        });
    };
    profile.Name = std::string(3000, 'a');  // long enough to be compressed
    EXPECT_TRUE(uploads());
    EXPECT_EQ(server.Stored(0, "name"), Engine::Json(profile.Name.Get()));
    for (const char* fault : {"short-ack", "wrong-key", "code=18"}) {
        server.Order("fault?request=CUpdateProfile&do=" + std::string(fault));
        profile.Name = fault;
        EXPECT_TRUE(uploads()) << fault;
    }
    server.Order("push?name=SHeartBeat");
    EXPECT_TRUE(phone.Until([&] { return pushes == 1; }));

    const auto dropsAndComesBack = [&](float secondsLater) {
        server.Order("drop");
        EXPECT_TRUE(phone.Until([&] { return !transport.WebsocketConnted(); }));
        phone.World.Run(secondsLater, 0.5f);
        EXPECT_TRUE(phone.Until([&] { return transport.WebsocketConnted(); }));
    };
    dropsAndComesBack(11);
    phone.World.Run(11, 0.5f);
    dropsAndComesBack(0);  // reconnects at once when the connection has lasted for a while
}

TEST_F(GameServerTest, AClockThatWasSetBackByAYearLosesNothing) {
    constexpr std::int64_t now = 1'600'000'000'000, year = 365ll * 86'400'000;
    const GameServer server(Players);
    for (const char* name : {"Ada", "Grace"}) {
        Device phone(server.Url, Phone.Path());
        phone.World.SetTime(name == std::string("Ada") ? now : now - year);
        StorageCommon& profile = phone.Start();
        ASSERT_TRUE(phone.Login());
        profile.Name = name;
        phone.Upload();
        phone.World.SetTime(now - year);
        profile.Locale = "de";
        phone.World.Run(40, 0.1f);  // enough for a heartbeat, events and an upload
        EXPECT_EQ(server.Stored(0, "name"), Engine::Json(name));
        EXPECT_EQ(server.Stored(0, "locale"), Engine::Json("de"));
        EXPECT_EQ(phone.Conflicts, 0);
    }
}

TEST_F(GameServerTest, WithoutTheKeyOfStoredValuesALoginLastsForThisRun) {
    const GameServer server(Players);
    Device phone(server.Url);
    phone.Deploy(R"({"m_RijndaelKey": ""})");
    EXPECT_THROW(phone.Start(), Engine::Error);
    Engine::ExpectReport("the cipher of stored values has no key");
    EXPECT_FALSE(phone.Login());  // the profile couldn't be loaded
    EXPECT_TRUE(AccountManager::Instance().HasLogin());
}

template <class Event> void FailAt(Device& device) {
    EventManager::Instance().Subscribe<Event>(
        Engine::BindClosure(device, [](const Event&) { throw Engine::Error("no tea"); }));
}

TEST_F(GameServerTest, AFailingListenerDoesntInterruptTheLogin) {
    const GameServer server(Players);
    {
        Device phone(server.Url);
        phone.Start();
        ASSERT_TRUE(phone.Login());
    }
    Device tablet(server.Url);
    tablet.Start();
    FailAt<LoginEvent>(tablet);
    FailAt<ProfileReplacedEvent>(tablet);
    FailAt<ProfileResolvedEvent>(tablet);
    Engine::ExpectReport("no tea");
    Engine::ExpectReport("no tea");
    EXPECT_TRUE(tablet.Login());
    EXPECT_EQ(tablet.Conflicts, 1);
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
    EXPECT_TRUE(server.Heard("CommonGameEventTypeLoginFailure"));  // the event was stored in the settings until now
}

}  // namespace
}  // namespace Halvexkit
