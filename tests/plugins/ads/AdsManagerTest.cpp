#include "plugins/ads/AdsManager.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/device/Machine.h"
#include "engine/device/RecordingAds.h"
#include "kit/services/ServicesWorld.h"
#include "plugins/PluginsConfig.h"
#include "plugins/ads/AdsEventDispatcher.h"
#include "plugins/ads/AdsUnitDefine.h"

namespace Plexor {
namespace {

class AdsManagerTest : public testing::Test, public Ashvane::Engine::Tracked {
protected:
    void HearWhether(bool opens) { m_Heard += opens ? "opens " : "stays closed "; }
    bool ShowOfferwall(const std::string& network) {
        return m_Ads.ShowOfferwall(network, 1, Ashvane::Engine::Bind<&AdsManagerTest::HearWhether>(*this), {});
    }
    static void Load(float floor, AD_Type type, int error = Constants::kErrorSuccess) {
        const auto unit = std::make_shared<AdsUnitDefine>();
        unit->m_PluginName = "MAX", unit->m_Type = type, unit->m_EcpmFloor = floor;
        const SDKError outcome{error, 0, ""};
        AdsEventDispatcher::Instance().ProcessAdsLoaded(unit, &outcome);
    }

    Halvexkit::KitRun<Ashvane::Engine::NoTransport> m_Run;
    AdsManager& m_Ads = AdsManager::Instance();
    std::string m_Heard;
};

TEST_F(AdsManagerTest, TheSettingsSayWhichNetworksTakePart) {
    UsePlugins(m_Run.World, R"({"m_Map": {"IronSource": {"adsWeight": 5, "ExclusivehMaxAndroid": true,
        "AndroidOfferWallPlacements": [{"key": "wall"}]}, "AppLovin": {"adsWeight": 1}}})");
    m_Ads.Initialize(true);
    EXPECT_TRUE(m_Run.World.Logged("低端机型 不初始化AppLovin平台"));  // weak devices leave this network out
    EXPECT_TRUE(m_Run.World.Logged("MAX config is null"));
    EXPECT_FALSE(ShowOfferwall("AppLovin"));
    EXPECT_EQ(m_Heard, "stays closed ");
    EXPECT_EQ(m_Ads.IsOfferwallReady("IronSource"), Ashvane::Engine::Reachability() != Ashvane::Engine::Network::None);
}

TEST_F(AdsManagerTest, LoadedUnitsAreKeptTheDearestFirst) {
    UsePlugins(m_Run.World, OnlyMax);
    m_Ads.Initialize(false);
    Load(1, AD_Type::RewardVideo);
    Load(2.5f, AD_Type::RewardVideo, Constants::kErrorDelayed);
    Load(3, AD_Type::RewardVideo, Constants::kErrorUnknown);
    Load(4, AD_Type::Banner);
    Load(5, AD_Type::Interstitial);
    EXPECT_EQ(m_Ads.RewardVideoStatus(), "MAX | 2.5 | 0\nMAX | 1 | 0\n");
    EXPECT_EQ(m_Ads.InterstitialBufferCount(), 1);
    m_Ads.Clear();
    Load(6, AD_Type::RewardVideo);
    EXPECT_EQ(m_Ads.RewardBufferCount(), 2);
}

// The game requests the first interstitial two seconds after its start.
TEST_F(AdsManagerTest, NetworksThatStartLateStillLoadInterstitials) {
    Ashvane::Engine::RecordingAds networks;
    Ashvane::Engine::AdMediation::Use(networks);
    UsePlugins(m_Run.World, OnlyMax);
    m_Ads.Initialize(false);
    m_Ads.HandleLoad(AD_Type::Interstitial);
    m_Run.World.Run(5);
    EXPECT_THAT(networks.Asked, testing::Not(testing::Contains("load interlude")));
    networks.Starts();
    m_Run.World.Run(3);
    EXPECT_THAT(networks.Asked, testing::Contains("load interlude"));
}

}  // namespace
}  // namespace Plexor
