/*
 * Checks how the weights of advertising networks are taken from the settings or from local
 * storage, how the settings are examined for mistakes, and in which order units are picked. A test
 * writes its settings and any stored values first and asks for the AdConfig instance afterwards,
 * because the weights are settled when it starts. Three stored entries, for ads in general,
 * interstitials and offerwalls, carry the weights from one start to the next.
 */
#include "plugins/ads/AdConfig.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/data/Faults.h"
#include "kit/runtime/helpers/StorageUtils.h"
#include "kit/services/ServicesWorld.h"
#include "plugins/PluginsConfig.h"
#include "plugins/ads/AdDispatcher.h"
#include "plugins/ads/AdsUnitDefine.h"
#include "plugins/settings/CheckPluginsInfo.h"

namespace Plexor {
namespace {

using Halvexkit::Utils::ReadFromLocal;
using Halvexkit::Utils::SaveToLocal;
using testing::HasSubstr;
using testing::Pair;

class AdConfigTest : public testing::Test {
protected:
    void Use(const std::string& plugins) { UsePlugins(m_Run.World, plugins); }
    Halvexkit::KitRun<Ashvane::Engine::NoTransport> m_Run;
};

constexpr const char* Settings = R"({"m_Map": {
    "IronSource": {"adsWeight": 30, "AndroidInterstitialPlacementsWithEcpmFloor": [{"key": "a", "value": "1.5"},
                                                                                   {"key": "b", "value": "dear"}]},
    "Admob": {"interstitialWeight": 0}}})";

TEST_F(AdConfigTest, TheFirstStartTakesTheWeightsOfTheSettings) {
    Use(Settings);
    AdConfig& config = AdConfig::Instance();
    EXPECT_THAT(config.GetAdWeight(), testing::ElementsAre(Pair("IronSource", 30)));
    // A weight of 0 leaves a network out, so Admob is missing here and an empty object is stored.
    EXPECT_TRUE(config.GetInterstitialWeight().empty());
    EXPECT_EQ(config.GetEcpmFloorByAdPlacementID("a"), 1.5f);
    // The floor of this unit isn't a number; it counts as 0 and is logged, and the other unit
    // keeps its 1.5.
    EXPECT_EQ(config.GetEcpmFloorByAdPlacementID("b"), 0);
    EXPECT_TRUE(m_Run.World.Logged("placement b ecpm value format error"));
    EXPECT_EQ(ReadFromLocal("ad/global", ""), R"({"IronSource":30})");
    EXPECT_EQ(ReadFromLocal("ad/globalinterstitial", ""), "{}");
    EXPECT_EQ(ReadFromLocal("ad/globalofferwall", ""), R"({"IronSource":30})");

    // An update without a positive weight changes nothing, so IronSource keeps 30. Once Admob
    // comes with 4, the update replaces the old weights as a whole, and Tapjoy with its 0 is not
    // stored.
    config.UpdateAdConfig({});
    AdConfig::Weights weights;
    weights["Tapjoy"] = 0;
    config.UpdateAdConfig(weights);
    EXPECT_EQ(config.GetAdWeightByPluginName("IronSource"), 30);
    weights["Admob"] = 4;
    config.UpdateAdConfig(weights);
    EXPECT_EQ(ReadFromLocal("ad/global", ""), R"({"Admob":4})");
}

TEST_F(AdConfigTest, LaterStartsUseTheStoredWeights) {
    Use(Settings);
    // An empty object counts as stored, so the 30 from the settings isn't used. The unreadable
    // entry for offerwalls, in contrast, falls back to the one network of the settings.
    SaveToLocal("ad/global", "{}");
    SaveToLocal("ad/globalinterstitial", R"({"Admob": 7, "IronSource": 0})");
    SaveToLocal("ad/globalofferwall", "broken");
    const AdConfig& config = AdConfig::Instance();
    EXPECT_TRUE(config.GetAdWeight().empty());
    EXPECT_THAT(config.GetInterstitialWeight(), testing::ElementsAre(Pair("Admob", 7)));
    EXPECT_EQ(config.GetOfferwallWeight().size(), 1u);
}

TEST_F(AdConfigTest, SettingsThatDidNotLoadLeaveNothingBehind) {
    Ashvane::Engine::Files::SetFolder(Ashvane::Engine::Files::Folder::MadeResources, m_Run.World.Folder());
    EXPECT_TRUE(AdConfig::Instance().GetAdWeight().empty());
    // Nothing may be stored here: an empty object would count as stored weights at the next start
    // and hide the settings even if they load then.
    EXPECT_EQ(ReadFromLocal("ad/global", "nothing"), "nothing");
}

TEST_F(AdConfigTest, TheCheckOfContentReportsSettingsThatDisableNetworks) {
    Use(R"({"m_Map": {"Nobody": {}, "MAX": {"AndroidRewardedPlacementsWithEcpmFloor": [{"key": "film"}], "SdkKey": "k"},
                      "IronSource": {"ExclusivehMaxAndroid": true}}})");
    Ashvane::Engine::Faults faults;
    CheckPluginsInfo(faults);
    // The order counts as well: the misspelt key comes first, although Nobody stands before MAX in
    // the settings.
    EXPECT_THAT(faults.Texts,
                testing::ElementsAre(HasSubstr("/m_Map/MAX/SdkKey: there is a mistake"), HasSubstr("\"Nobody\""),
                                     HasSubstr("the unit \"film\" has no floor"), HasSubstr("\"MAX\" needs a unit"),
                                     HasSubstr("\"IronSource\" needs a place")));
}

std::shared_ptr<AdsUnitDefine> Unit(float floor, int weight) {
    auto unit = std::make_shared<AdsUnitDefine>();
    unit->m_EcpmFloor = floor;
    unit->m_Weight = weight;
    return unit;
}

TEST(AdDispatcherTest, TheDearestUnitComesFirst) {
    const auto light = Unit(1.5f, 10), heavy = Unit(1.5f, 20), dear = Unit(2, 0);
    // Picking sorts the list in place, by floor and then by weight, both falling. So the unit with
    // floor 2 leads despite its weight of 0, and weight 20 comes before 10.
    AdDispatcher::Units units{light, dear, heavy};
    EXPECT_EQ(AdDispatcher::PickAdsUnitDefine(units, false), dear);
    EXPECT_THAT(units, testing::ElementsAre(dear, heavy, light));
    // True takes the picked unit out of the list, while false above left it in. After three such
    // picks the list is empty and the result is null.
    for (const auto& next : {dear, heavy, light}) EXPECT_EQ(AdDispatcher::PickAdsUnitDefine(units, true), next);
    EXPECT_EQ(AdDispatcher::PickAdsUnitDefine(units, true), nullptr);
}

}  // namespace
}  // namespace Plexor
