// Tests decisions that depend on remote configuration.
#include <gtest/gtest.h>

#include "engine/device/AnalyticsSuite.h"
#include "engine/files/Settings.h"
#include "kit/protocol/schema/others.pb.h"
#include "kit/protocol/schema/personas/personas_api.pb.h"
#include "kit/protocol/schema/remote_config.pb.h"
#include "kit/services/ServerAnswers.h"
#include "kit/services/ServicesWorld.h"
#include "kit/services/account/AccountManager.h"
#include "kit/services/remote/ChangeableConfig.h"
#include "kit/services/remote/FirebaseState.h"
#include "kit/services/remote/PlayerPropertiesManager.h"
#include "kit/services/remote/UserGroupConfigManager.h"
#include "support/FreshFolder.h"

namespace Halvexkit {
namespace {

using namespace Network::API::Protocol;

class RemoteTest : public testing::Test {
protected:
    RemoteTest() {
        m_Run.Servers.Answer = [this](const Engine::HttpRequest& request) { return m_Server(request); };
        m_Server.SetPlayer(1);
        m_Server.Set("/profile", SGetConfig());
    }
    void Login() {
        AccountManager::Instance().LoginWithEmailAndPassword("a@example.org", "x", {});
        m_Run.World.Frames(5);
        ASSERT_TRUE(AccountManager::Instance().HasLogin());
    }

    KitRun<Engine::RecordingTransport> m_Run;
    ServerAnswers m_Server;
    StorageCommon& m_Player = m_Run.Start();
};

TEST_F(RemoteTest, PlayerPropertiesAreAskedForAgainAfterAnError) {
    Login();
    PlayerPropertiesManager& properties = PlayerPropertiesManager::Instance();
    properties.Init({});
    m_Run.World.Run(2, 0.5f);
    EXPECT_FALSE(properties.IsInitialized());
    m_Server.Set("/personas", SGetPersonas());
    m_Run.World.Run(125, 0.5f);
    EXPECT_TRUE(properties.IsInitialized());
}

TEST_F(RemoteTest, ACampaignMaySayHowLikelyItsPlayersPay) {
    using enum PlayerPurchaseType;
    const struct {
        const char* Segments;
        PlayerPurchaseType Type;
    } cases[] = {{R"({"winter": 2, "Promo": 0, "promo a": 3})", LOW_POSSIBILITY_TO_PAY},
                 {R"({"spring": "many", "promo a": 2})", LOW_POSSIBILITY_TO_PAY},  // broken, changes nothing
                 {"Welcome to our hotel", LOW_POSSIBILITY_TO_PAY},
                 {R"({"winter": 2})", LOW_POSSIBILITY_TO_PAY},
                 {R"({"spring": 9})", LOW_POSSIBILITY_TO_PAY},  // there is no such segment
                 {R"({"PROMOA": "4"})", NO_POSSIBILITY_TO_PAY}};
    m_Player.Marketing.Campaign = "Spring Promo A";
    PlayerPropertiesManager& properties = PlayerPropertiesManager::Instance();
    for (const auto& [segments, type] : cases) {
        SGetConfig config;
        config.mutable_config()->set_json(segments);
        m_Server.Set("/client_config", config);
        m_Run.World.Run(125, 0.5f);
        EXPECT_EQ(properties.PurchaseType(), type) << segments;
        EXPECT_EQ(m_Player.AdsPredictUserGroup, int(type));
    }
    EXPECT_TRUE(properties.PlayerPurchaseTypeMarketingOverride());
    m_Player.AdsPredictUserGroup = 9;  // from an earlier version
    m_Run.World.Run(125, 0.5f);
    EXPECT_EQ(m_Player.AdsPredictUserGroup, int(NO_POSSIBILITY_TO_PAY));
    m_Player.RevenueUSDCents = 99;
    m_Run.World.Run(125, 0.5f);
    EXPECT_EQ(properties.PurchaseType(), PAID);
}

TEST_F(RemoteTest, ThePlayersSegmentsAreStoredInTheProfile) {
    Login();
    SGetSegmentationConfig segments;
    (*segments.mutable_group_id_data())["shop"] = 4;
    m_Server.Set("/segmentation_config", segments);
    std::string heard;
    const auto callback = Engine::BindClosure(m_Run, [&](bool success, const SGetSegmentationConfig* reply) {
        heard += success && reply->group_id_data().contains("shop") ? "shop " : "nothing ";
    });
    UserGroupConfigManager::Request(std::map<std::string, std::uint32_t>(), callback);  // an empty map sends nothing
    UserGroupConfigManager::Instance().Request({"shop"}, callback);
    m_Run.World.Frames(5);
    EXPECT_EQ(m_Player.RemoteGroupIdDatas["shop"], 4u);
    m_Server.Set("/segmentation_config", segments, 18);
    UserGroupConfigManager::Request({{"shop", 4u}}, callback);
    m_Run.World.Frames(5);
    EXPECT_EQ(heard, "shop nothing ");
}

// An analytics suite whose remote values name a test group.
struct Suite : Engine::AnalyticsSuite {
    Engine::Pending<Fetch> FetchValues(float) override {
        const Engine::Promise<Fetch> fetched;
        fetched.Set({Fetch::Outcome::Success, {}, "noon"});
        return fetched.Result();
    }
    std::string Text(const std::string& key) override { return key == "group" ? Group : ""; }
    bool Flag(const std::string&) override { return true; }
    void LogEvent(const std::string& name, const std::string&) override { Events.push_back(name); }
    std::string Group;
    std::vector<std::string> Events;
};

TEST(TestGroup, IsKnownAfterAStartWithAStoredLogin) {
    const Engine::FreshFolder folder;
    {
        const KitRun<Engine::NoTransport> run("http://127.0.0.1:1", folder.Path());
        ChangeableConfig::Instance().SetGroupId("b");
    }
    const KitRun<Engine::NoTransport> run("http://127.0.0.1:1", folder.Path());
    EXPECT_EQ(ChangeableConfig::Instance().GetGroups(), "b");
    ChangeableConfig::Instance().SetGroupId("");
    EXPECT_EQ(ChangeableConfig::Instance().GetGroups(), "");
}

TEST(TestGroup, OfTheRemoteValuesReplacesTheStoredOne) {
    Suite suite;
    KitRun<Engine::NoTransport> run;
    Engine::Settings::SetText("group", "stored");
    Engine::AnalyticsSuite::Use(suite);
    FirebaseState::Instance().Initialized = true;
    ChangeableConfig& values = ChangeableConfig::Instance();
    for (const std::string group : {"", "remote"}) {
        suite.Group = group;
        values.FetchDataAsync(true);
        run.World.Run(1);
        EXPECT_EQ(values.GetGroups(), group.empty() ? "stored" : group);
    }
}

TEST_F(RemoteTest, TheServerHasTheLastWordOnThePlayersTestGroup) {
    Suite suite;
    suite.Group = "a";
    Engine::AnalyticsSuite::Use(suite);
    ChangeableConfig& values = ChangeableConfig::Instance();
    EXPECT_FALSE(values.FetchDataAsync(true));
    FirebaseState::Instance().Initialized = true;
    Login();
    EXPECT_EQ(values.GetGroups(), "a");
    EXPECT_FALSE(values.IsTargetPlayer());
    SGetTestGroups groups;
    groups.add_group_ids("b");
    groups.add_group_ids("c");
    m_Server.Set("/test_groups", groups);
    const std::optional<Engine::Pending<>> fetched = values.FetchDataAsync(true);
    ASSERT_TRUE(fetched);
    m_Run.World.Run(1);
    EXPECT_TRUE(fetched->Done());
    EXPECT_EQ(values.GetGroups(), "b");
    EXPECT_TRUE(values.IsTargetPlayer());
    EXPECT_EQ(suite.Events, std::vector<std::string>{"prediction_payer"});
}

}  // namespace
}  // namespace Halvexkit
