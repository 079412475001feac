// Tests logins, renewals and refusals with scripted server answers.
#include <gtest/gtest.h>

#include "kit/protocol/schema/activity.pb.h"
#include "kit/protocol/schema/error_code.pb.h"
#include "kit/protocol/schema/others.pb.h"
#include "kit/runtime/helpers/StorageUtils.h"
#include "kit/services/ServerAnswers.h"
#include "kit/services/ServicesWorld.h"
#include "kit/services/account/AccountManager.h"
#include "kit/services/transport/APIManager.h"

namespace Halvexkit {
namespace {

using namespace Network::API::Protocol;
using Network::API::APIManager;

class LoginTest : public testing::Test {
protected:
    explicit LoginTest(bool socket = false) : m_Run("http://127.0.0.1:1", {}, socket) {
        m_Run.Servers.Answer = [this](const Engine::HttpRequest& request) { return m_Server(request); };
        m_Run.Servers.OpensSockets = socket;
        m_Server.Set("/heart_beat", SHeartBeat());
    }
    static AccountManager& Account() { return AccountManager::Instance(); }
    void Login(const std::string& token) {
        m_Server.SetPlayer(1, token);
        Account().LoginWithEmailAndPassword("a@example.org", "x", {});
        m_Run.World.Frames(8);
        ASSERT_EQ(Account().Token(), token);
    }
    auto Logins() const {
        return std::ranges::count_if(
            m_Run.Servers.Sent, [](const Engine::HttpRequest& request) { return request.Url.ends_with("/login"); });
    }

    KitRun<Engine::RecordingTransport> m_Run;
    ServerAnswers m_Server;
    StorageCommon& m_Player = m_Run.Start();
};

TEST_F(LoginTest, ALostLoginIsTriedAgainOnceThePlayerHasAskedForOne) {
    m_Run.World.Run(65, 0.1f);
    EXPECT_EQ(Logins(), 0);
    Account().Login(Engine::Listener<bool>(), Engine::Listener<>());
    m_Run.World.Run(29, 0.1f);
    EXPECT_EQ(Logins(), 1);
    m_Server.SetPlayer(1);
    m_Run.World.Run(3, 0.1f);
    EXPECT_TRUE(Account().HasLogin());
}

TEST_F(LoginTest, RepeatedlyRefusedTokensAreRequestedLessAndLessOften) {
    m_Server.Set("/heart_beat", SHeartBeat(), TOKEN_EXPIRE_ERROR);
    m_Server.SetPlayer(1);
    Account().LoginWithEmailAndPassword("a@example.org", "x", {});
    m_Run.World.Run(60);
    EXPECT_EQ(Logins(), 7);
    m_Server.Set("/heart_beat", SHeartBeat());
    m_Run.World.Run(60, 0.1f);
    EXPECT_TRUE(Account().HasLogin());
}

TEST_F(LoginTest, AnExpiredLoginWithoutARefreshTokenIsMadeAnew) {
    Utils::SaveToLocal("token", "old");  // what remains after the server has refused the refresh token
    Account().Login(Engine::Listener<bool>(), Engine::Listener<>());
    EXPECT_TRUE(Account().HasLogin());
    Account().OnTokenExpire();
    m_Server.SetPlayer(1, "new");
    m_Run.World.Run(31, 0.1f);
    EXPECT_EQ(Account().Token(), "new");
}

TEST_F(LoginTest, ARenewalThatDoesntNameThePlayerIsNoOtherPlayers) {
    m_Player.PlayerId = 5;
    m_Player.Name = "Ada";
    m_Server.SetPlayer(0);
    Account().Relogin("refresh", {});
    m_Run.World.Frames(8);
    EXPECT_TRUE(Account().HasLogin());
    EXPECT_EQ(m_Player.PlayerId, 5u);
    EXPECT_EQ(m_Player.Name.Get(), "Ada");
}

TEST_F(LoginTest, ASuccessWithoutATokenIsNone) {
    m_Player.PlayerId = 5;
    StorageManager::Instance().SetRemoteVersionACK(8);
    m_Server.Set("/login", SLogin());
    Account().Login(Engine::Listener<bool>(), Engine::Listener<>());
    m_Run.World.Frames(8);
    EXPECT_EQ(Account().Status(), LoginStatus::LOGOUT);
    EXPECT_EQ(m_Player.PlayerId, 5u);
    EXPECT_EQ(StorageManager::Instance().RemoteVersionACK(), 8u);
}

TEST_F(LoginTest, ActiveDaysGoOnAfterAClockWasAhead) {
    constexpr std::int64_t day = 86'400'000, now = 1'600'000'000'000;
    std::vector<std::uint32_t> counted;
    for (const int passed : {0, 365, 1, 1, 2, 3, 5}) {
        m_Run.World.SetTime(now + passed * day);
        Account().RefreshActiveDays();
        counted.push_back(m_Player.ActiveData.TotalActiveDays);
    }
    EXPECT_EQ(counted, (std::vector<std::uint32_t>{1, 2, 2, 2, 3, 4, 5}));
    EXPECT_EQ(m_Player.ActiveData.ContinuousActiveDays, 1u);
}

TEST_F(LoginTest, OnlyTheFirstLoginSetsTheTimeAndPlaceOfTheInstallation) {
    for (const auto& [time, country] : {std::pair(1000, "FR"), std::pair(2000, "PL")}) {
        SLogin reply;
        reply.set_player_id(1);
        reply.set_token(country);
        reply.set_expire(3'600'000);
        reply.set_timestamp(std::uint64_t(time));
        reply.mutable_region()->set_country_code(country);
        m_Server.Set("/login", reply);
        Account().LoginWithEmailAndPassword("a@example.org", "x", {});
        m_Run.World.Frames(8);
        EXPECT_EQ(Account().Token(), country);
        EXPECT_EQ(m_Player.InstalledAt, 1000u);
        EXPECT_EQ(m_Player.Country.Get(), "FR");
    }
}

TEST_F(LoginTest, ALateRefusalOfTheTokenBeforeLeavesTheNewOneAlone) {
    Login("old");
    m_Run.Servers.Hold = true;
    APIManager::Instance().HeartBeat();
    m_Run.World.Frames(2);
    m_Run.Servers.Hold = false;
    Login("new");
    m_Server.Set("/heart_beat", SHeartBeat(), TOKEN_EXPIRE_ERROR);
    m_Run.Servers.Release();
    m_Run.World.Frames(4);
    EXPECT_EQ(Account().Token(), "new");
    EXPECT_EQ(Logins(), 2) << "nothing had to be renewed";
}

TEST_F(LoginTest, ARequestWaitsForTheLoginButNotForever) {
    std::string heard;
    const auto ask = [&] {
        m_Run.Servers.Hold = true;
        Account().LoginWithEmailAndPassword("a@example.org", "x", {});
        m_Run.World.Frames(2);
        m_Run.Servers.Hold = false;
        APIManager::Instance().Send<CGetActivities, SGetActivities>(
            {}, Engine::BindClosure(m_Run, [&](const SGetActivities&) { heard = "answered"; }),
            Engine::BindClosure(m_Run,
                                [&](ErrorCode, const std::string& text, const SGetActivities*) { heard = text; }));
        m_Run.World.Frames(400);
        EXPECT_EQ(heard, "");
    };
    m_Server.SetPlayer(1, "new");
    m_Server.Set("/activity", SGetActivities());
    ask();
    m_Run.World.Frames(100);
    EXPECT_EQ(heard, "timeout wating for login lock");
    m_Run.Servers.Release();
    m_Run.World.Frames(4);
    Account().Clear();
    heard.clear();
    ask();
    m_Run.Servers.Release();
    m_Run.World.Frames(8);
    EXPECT_EQ(heard, "answered");
}

class SocketLoginTest : public LoginTest {
protected:
    SocketLoginTest() : LoginTest(true) {}
    void SetUp() override {
        Login("old");
        ASSERT_TRUE(APIManager::Instance().WebsocketConnted());
    }
    Engine::SocketExchange& Line() const { return *m_Run.Servers.Sockets.back(); }
};

TEST_F(SocketLoginTest, ATokenThatTheSocketRefusesIsRenewedForANewSocket) {
    Line().TakeSent();
    APIManager::Instance().HeartBeat();
    const std::vector<Engine::SocketPacket> sent = Line().TakeSent();
    ASSERT_EQ(sent.size(), 1u);
    m_Server.SetPlayer(1, "new");
    Line().Receive({.Type = Engine::SocketPacket::Kind::Acknowledgement,
                    .Values = {std::to_string(TOKEN_EXPIRE_ERROR), std::string("expired")},
                    .Number = sent[0].Number});
    m_Run.World.Frames(10);
    EXPECT_EQ(Account().Token(), "new");
    EXPECT_NE(Line().Url.find("x-token=new&"), std::string::npos);
    EXPECT_TRUE(APIManager::Instance().WebsocketConnted());
}

TEST_F(SocketLoginTest, AForgottenLoginClosesItsSocket) {
    for (const bool isOpen : {true, false}) {
        if (!isOpen) APIManager::Instance().CloseWebsocket();  // another one is about to open
        const std::size_t sockets = m_Run.Servers.Sockets.size();
        Account().Clear();
        EXPECT_FALSE(APIManager::Instance().WebsocketConnted());
        m_Run.World.Run(11, 0.1f);
        EXPECT_FALSE(APIManager::Instance().WebsocketConnted()) << "it was open: " << isOpen;
        EXPECT_EQ(m_Run.Servers.Sockets.size(), sockets) << "without a login there is none";
        Login("new");
        EXPECT_NE(Line().Url.find("x-token=new&"), std::string::npos);
    }
}

TEST_F(SocketLoginTest, ALostSocketIsReopenedAtOnceUnlessItHadJustBeenOpened) {
    const APIManager& server = APIManager::Instance();
    const auto drop = [&] {
        Line().End("gone");
        m_Run.World.Frames(3);
        return !server.WebsocketConnted();
    };
    EXPECT_TRUE(drop());
    m_Run.World.Run(11, 0.1f);
    EXPECT_TRUE(server.WebsocketConnted());
    m_Run.World.Run(11, 0.1f);
    EXPECT_FALSE(drop());
    EXPECT_TRUE(drop());
}

}  // namespace
}  // namespace Halvexkit
