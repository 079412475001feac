// Tests that ads and outside services follow when another player logs in on the same device.
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/device/AnalyticsSuite.h"
#include "engine/device/RecordingAds.h"
#include "kit/protocol/schema/error_code.pb.h"
#include "kit/protocol/schema/others.pb.h"
#include "kit/protocol/schema/profile.pb.h"
#include "kit/services/ServerAnswers.h"
#include "kit/services/ServicesWorld.h"
#include "kit/services/account/AccountManager.h"
#include "kit/services/plugins/SDK.h"
#include "kit/services/remote/PlayerPropertiesManager.h"
#include "plugins/PluginsConfig.h"
#include "plugins/rules/AdLogicModel.h"
#include "plugins/rules/ConfigManager.h"

namespace Halvexkit {
namespace {

using namespace Network::API::Protocol;
using testing::ElementsAre;

class AnotherPlayerTest : public testing::Test {
protected:
    AnotherPlayerTest() {
        const std::string folder = m_Run.World.Folder() + "/Configs/";
        const std::string tables = R"({"common": [{"Id": 1, "UserGroup": 0}, {"Id": 2, "UserGroup": 1}],
            "configrewardad": [{"PlaceId": 5, "UserGroup": 1, "LimitPerDay": 3},
                               {"PlaceId": 5, "UserGroup": 2, "LimitPerDay": 1}]})";
        EXPECT_TRUE(Engine::Files::Write(folder + "rewardad.json", tables).Good);
        EXPECT_TRUE(Engine::Files::Write(folder + "game.json", R"({"configad": [{}]})").Good);
        ConfigManager::Instance().InitConfigs();
        m_Run.Servers.Answer = [this](const Engine::HttpRequest& request) { return m_Server(request); };
        m_Server.Set("/heart_beat", SHeartBeat());
        m_Server.Set("/profile", SGetProfile());
    }
    void Login(std::uint64_t id) {
        m_Server.SetPlayer(id);
        AccountManager::Instance().LoginWithEmailAndPassword("a@example.org", "x", {});
        m_Run.World.Frames(8);
        ASSERT_EQ(m_Player.PlayerId, id);
    }

    KitRun<Engine::RecordingTransport> m_Run;
    ServerAnswers m_Server;
    StorageCommon& m_Player = m_Run.Start();
};

TEST_F(AnotherPlayerTest, HasHisOwnVideos) {
    const AdLogicModel& rules = AdLogicModel::Instance();
    const auto cap = [&] { return rules.GetRewardedVideoWatchCap(RewardedVideoPositionEnum::E_Rebirth); };
    const auto refresh = [] {  // as the game does after a login
        PlayerPropertiesManager::Instance().Init({});
        AdLogicModel::Instance().TakeRemotoConfig("{}");
    };
    Login(1);
    m_Player.RevenueUSDCents = 999;
    refresh();
    EXPECT_EQ(cap(), 1);
    Login(2);
    EXPECT_EQ(cap(), 3);
    refresh();
    EXPECT_EQ(cap(), 3);
    EXPECT_EQ(m_Player.AdsPredictUserGroup, 0);

    SGetProfile other;  // this player has paid on another device
    other.mutable_profile()->set_json(R"({"StorageCommon": {"revenueUSDCents": 999}})");
    other.mutable_profile()->set_version(900);
    m_Server.Set("/profile", other, PROFILE_VERSION_CONFLICTION_ERROR);
    Login(3);
    EXPECT_EQ(cap(), 1);
}

TEST_F(AnotherPlayerTest, IsKnownToOutsideServices) {
    struct Suite : Engine::AnalyticsSuite {
        Engine::Pending<std::string> CheckDependencies() override {
            const Engine::Promise<std::string> status;
            status.Set("Available");
            return status.Result();
        }
        void SetUser(const std::string& id) override { Users.push_back(id); }
        void SetCrashReportUser(const std::string& id) override { CrashUsers.push_back(id); }
        std::vector<std::string> Users, CrashUsers;
    } suite;
    struct Networks : Engine::RecordingAds {
        void SetUser(const std::string& id) override { Users.push_back(id); }
        std::vector<std::string> Users;
    } networks;
    Engine::AnalyticsSuite::Use(suite);
    Plexor::UsePlugins(m_Run.World, R"({"m_Map": {"FireBase": {}, "MAX": {"SDKKey": "k",
        "AndroidRewardedPlacementsWithEcpmFloor": [{"key": "film", "value": "1"}],
        "AndroidInterstitialPlacementsWithEcpmFloor": [{"key": "interlude", "value": "1"}]}}})");
    Plexor::SDK::GetInstance().Initialize(false);
    Engine::AdMediation::Use(networks);  // in place of the simulated ones, which the shipped settings name
    m_Run.World.Frames(3);
    for (const std::uint64_t player : {1, 2, 1}) Login(player);
    EXPECT_THAT(suite.Users, ElementsAre("1", "2", "1"));
    EXPECT_EQ(suite.CrashUsers, suite.Users);
    EXPECT_EQ(networks.Users, suite.Users);
}

}  // namespace
}  // namespace Halvexkit
