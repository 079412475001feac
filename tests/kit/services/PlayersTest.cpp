// Tests that one player's state doesn't reach the next player on the same device.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "kit/protocol/schema/account.pb.h"
#include "kit/protocol/schema/others.pb.h"
#include "kit/protocol/schema/personas/personas_api.pb.h"
#include "kit/protocol/schema/profile.pb.h"
#include "kit/protocol/schema/remote_config.pb.h"
#include "kit/services/ServerAnswers.h"
#include "kit/services/ServicesWorld.h"
#include "kit/services/account/AccountManager.h"
#include "kit/services/plugins/SDK.h"
#include "kit/services/remote/PlayerPropertiesManager.h"
#include "kit/services/remote/UserGroupConfigManager.h"
#include "kit/services/transport/APIManager.h"

namespace Halvexkit {
namespace {

using namespace Network::API::Protocol;
using testing::ElementsAre;

class SocialNetwork : public Plexor::IUserLogin, public Engine::Tracked {
public:
    const Plexor::UserInfo* GetUserInfo() override { return &m_User; }
    bool CheckLoggedIn() override { return true; }
    void Login(const std::vector<int>&) override {}
    void ReauthToken(const std::vector<int>&) override {}
    void Logout() override { Plexor::SDK::GetInstance().loginDispatcher.onLogoutOver.Raise("", nullptr, {}); }

private:
    Plexor::UserInfo m_User{.userToken = "x"};
};

class PlayersTest : public testing::Test {
protected:
    PlayersTest() {
        Plexor::SDK::GetInstance().loginService = &m_Network;
        m_Run.Servers.Answer = [this](const Engine::HttpRequest& request) { return m_Server(request); };
        m_Server.Set("/heart_beat", SHeartBeat());
        m_Server.Set("/profile", SGetProfile());
    }
    void BeginLogin(std::uint64_t id) {
        m_Server.SetPlayer(id);
        AccountManager::Instance().LoginWithEmailAndPassword("a@example.org", "x", {});
    }
    void Login(std::uint64_t id) {
        BeginLogin(id);
        m_Run.World.Frames(8);
        ASSERT_EQ(m_Player.PlayerId, id);
    }
    void AskForSegments() {
        const auto hear = [this](bool success, const SGetSegmentationConfig*) { m_Heard.push_back(success); };
        UserGroupConfigManager::Instance().Request({"shop"}, Engine::BindClosure(m_Run, hear));
    }
    void BindTo(const std::string& id, const std::string& name) {
        SBindFacebook reply;
        reply.set_facebook_id(id);
        reply.set_facebook_name(name);
        m_Server.Set("/account/facebook", reply);
        AccountManager::Instance().BindFacebook({}, {});
        m_Run.World.Frames(6);
    }

    KitRun<Engine::RecordingTransport> m_Run;
    SocialNetwork m_Network;
    ServerAnswers m_Server;
    StorageCommon& m_Player = m_Run.Start();
    std::vector<bool> m_Heard;
};

TEST_F(PlayersTest, LateRepliesDontReachTheNextPlayer) {
    SGetSegmentationConfig segments;
    (*segments.mutable_group_id_data())["shop"] = 4;
    m_Server.Set("/segmentation_config", segments);
    Login(1);
    m_Run.Servers.Hold = true;
    AskForSegments();
    BindTo("ann", "Ann");
    m_Run.Servers.Hold = false;
    Login(2);
    m_Run.Servers.Release();
    m_Run.World.Frames(6);
    EXPECT_TRUE(m_Player.RemoteGroupIdDatas.Entries().empty());
    EXPECT_EQ(m_Player.FacebookId.Get(), "");
    EXPECT_THAT(m_Heard, ElementsAre(false));
    AskForSegments();
    m_Run.World.Frames(6);
    EXPECT_EQ(m_Player.RemoteGroupIdDatas["shop"], 4u);
}

TEST_F(PlayersTest, ARequestThatWaitsForALoginIsntSentForAnotherPlayer) {
    Login(1);
    m_Run.Servers.Hold = true;
    BeginLogin(2);
    m_Run.World.Frames(2);
    m_Run.Servers.Hold = false;
    AskForSegments();
    m_Run.Servers.Release();
    m_Run.World.Frames(8);
    EXPECT_EQ(m_Player.PlayerId, 2u);
    EXPECT_THAT(m_Heard, ElementsAre(false));
    EXPECT_TRUE(std::ranges::none_of(m_Run.Servers.Sent, [](const Engine::HttpRequest& request) {
        return request.Url.ends_with("/segmentation_config");
    }));
}

TEST_F(PlayersTest, WhoHasPaidIsForgottenWithThePlayer) {
    const auto begin = [this](std::uint64_t id) {
        Login(id);
        PlayerPropertiesManager::Instance().Init({});
        m_Run.World.Frames(4);
    };
    SGetPersonas reply;
    reply.mutable_personas()->set_player_id(1);
    m_Server.Set("/personas", reply);
    Login(1);
    m_Player.RevenueUSDCents = 999;
    begin(1);
    const PlayerPropertiesManager& properties = PlayerPropertiesManager::Instance();
    EXPECT_EQ(properties.PurchaseType(), PlayerPurchaseType::PAID);
    EXPECT_EQ(properties.PlayerProperties().player_id(), 1u);

    m_Server.Set("/personas", SGetPersonas(), 18);
    begin(2);
    EXPECT_EQ(properties.PurchaseType(), PlayerPurchaseType::UNKNOWN);
    EXPECT_EQ(properties.PlayerProperties().player_id(), 0u);
    EXPECT_FALSE(properties.IsInitialized());
    begin(1);
    EXPECT_EQ(properties.PurchaseType(), PlayerPurchaseType::PAID);
}

TEST_F(PlayersTest, ASocialAccountHasItsOwnName) {
    Login(1);
    BindTo("ann", "Ann");
    m_Player.FacebookEmail = "ann@example.org";
    m_Server.Set("/facebook/logout", SUnbindFacebook());
    AccountManager::Instance().LogoutWithFacebook({});
    m_Run.World.Frames(6);
    EXPECT_FALSE(AccountManager::Instance().HasBindFacebook());
    BindTo("bob", "Bob");
    EXPECT_EQ(m_Player.FacebookId.Get() + " " + m_Player.FacebookName.Get(), "bob Bob");
    EXPECT_EQ(m_Player.FacebookEmail.Get(), "");
}

}  // namespace
}  // namespace Halvexkit
