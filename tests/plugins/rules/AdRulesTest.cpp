#include <gtest/gtest.h>

#include "engine/data/Form.h"
#include "kit/services/ServicesWorld.h"
#include "kit/services/remote/PlayerPropertiesManager.h"
#include "plugins/rules/AdLogicManager.h"
#include "plugins/rules/AdLogicModel.h"
#include "plugins/rules/CheckAdConfigs.h"
#include "plugins/rules/CommonUtils.h"
#include "plugins/rules/ConfigManager.h"
#include "plugins/rules/RewardAdConfigManager.h"

namespace Halvexkit {
namespace {

using enum RewardedVideoPositionEnum;

constexpr std::int64_t Midnight = 1'700'006'400;  // UTC seconds

constexpr const char* Tables = R"({
    "common": [{"id": 10, "UserGroup": 3}, {"Id": 11, "UserGroup": 3}, null, {"Id": 12, "UserGroup": 1},
               {"Id": 13, "UserGroup": 0, "Unknown": 1}],
    "commonpay": [{"Id": 20, "IapAmount": [0, 199, 5]}, {"Id": 21, "IapAmount": [0, 199]},
                  {"Id": 22, "IapAmount": [199, 4999]}, {"Id": 23, "IapAmount": [4999, 9000]}],
    "configrewardad": [{"Id": 1, "PlaceId": 5, "UserGroup": 10, "LimitPerDay": 1},
                       {"Id": 2, "PlaceId": 5, "UserGroup": 12, "LimitPerDay": 2},
                       {"PlaceId": 5, "UserGroup": 13, "LimitPerDay": 2, "ShowInterval": 300,
                        "LimitPerDayCoeffect": [2, 4]},
                       {"PlaceId": 2, "UserGroup": 13, "LimitPerDay": 3},
                       {"PlaceId": 3, "UserGroup": 13, "LimitPerDay": -1}],
    "configrewardadpay": [{"Id": 6, "PlaceId": 5, "UserGroup": 21}, {"Id": 7, "PlaceId": 5, "UserGroup": 22},
                          {"Id": 8, "PlaceId": 5, "UserGroup": 23}],
    "country": [{"Id": 1, "Code": "DE"}]
})";

class AdRulesTest : public testing::Test {
protected:
    AdRulesTest() {
        Write("rewardad", Tables);
        Write("game", R"({"configad": [{"ADSettingLevel": 4}, {"ADSettingLevel": 5}]})");
        m_Run.World.SetTime((Midnight - 1000) * 1000);
        m_Player.InstalledAt = std::uint64_t(Midnight - 1000) * 1000;
    }
    void Write(const std::string& name, const std::string& text) {
        EXPECT_TRUE(Engine::Files::Write(m_Run.World.Folder() + "/Configs/" + name + ".json", text).Good);
    }
    void SetTime(std::int64_t seconds) { m_Run.World.SetTime(seconds * 1000); }
    int Place(int group, std::uint64_t cents) const {  // the id of the row for videos after a death
        Engine::Faults faults;
        const auto places = RewardAdTables::Read(Tables, faults, Engine::Fit::Record).PlacesFor(group, cents);
        EXPECT_FALSE(faults) << faults.Text();
        return places && !places->empty() ? places->front().Id : -1;
    }

    KitRun<Engine::NoTransport> m_Run;
    StorageCommon& m_Player = m_Run.Start();
};

TEST_F(AdRulesTest, EachSegmentHasItsOwnPlaces) {
    EXPECT_EQ(Place(3, 0), 1);
    EXPECT_EQ(Place(4, 0), -1);
    const std::pair<std::uint64_t, int> payers[] = {{198, 6}, {199, 7}, {250, 7}, {4999, 8}, {9000, 8}, {~0ull, 8}};
    for (const auto& [cents, row] : payers) EXPECT_EQ(Place(1, cents), row) << cents;

    Engine::Faults faults;
    const char* const withoutPay = R"({"common": [{"Id": 1, "UserGroup": 1}], "commonpay": [], "configrewardadpay": [],
                                       "configrewardad": [{"Id": 9, "UserGroup": 1}]})";
    EXPECT_EQ(RewardAdTables::Read(withoutPay, faults, Engine::Fit::Record).PlacesFor(1, 500)->front().Id, 9);
    const char* const noVideosForPayers = R"({"common": [{"Id": 1, "UserGroup": 1}], "configrewardadpay": [],
        "commonpay": [{"Id": 20, "IapAmount": [0, 199]}], "configrewardad": [{"Id": 9, "UserGroup": 1}]})";
    const auto places = RewardAdTables::ReadForUse(noVideosForPayers, faults).PlacesFor(1, 50);
    EXPECT_TRUE(places && places->empty());
}

TEST_F(AdRulesTest, FaultyTablesLeaveTheOldOnesStanding) {
    RewardAdConfigManager& tables = RewardAdConfigManager::Instance();
    EXPECT_FALSE(tables.InitConfig({}));
    for (const char* broken : {"[]", "{", R"({"common": 5})", R"({"common": [{"Id": 99999999999}]})",
                               R"({"common": [], "configrewardad": []})"}) {
        EXPECT_TRUE(tables.InitConfig(broken)) << broken;
        EXPECT_EQ(tables.Tables().CommonList->size(), 4u);
    }
}

TEST_F(AdRulesTest, APlaceShowsSoManyADayAndNotTooSoon) {
    AdLogicModel& rules = AdLogicModel::Instance();
    EXPECT_EQ(rules.GetRewardedVideoWatchCap(E_Rebirth), 3);  // the limit of a linked placement
    EXPECT_FALSE(rules.IsRewardedVideoInCD(E_Rebirth));
    for (int watched = 0; watched < 3; ++watched) {
        EXPECT_FALSE(rules.IsRewardedVideoMeetCap(E_Rebirth));
        rules.AddRewardedVideoWatchCount(E_Rebirth);
    }
    EXPECT_TRUE(rules.IsRewardedVideoMeetCap(E_Rebirth));
    EXPECT_TRUE(rules.IsRewardedVideoMeetCap(E_RefreshGod));  // shares its count with E_Rebirth
    EXPECT_TRUE(rules.IsRewardedVideoMeetCap(E_CloseStore));  // the placement has no row
    EXPECT_FALSE(rules.IsRewardedVideoMeetCap(E_RefreshStrengthGod));

    SetTime(Midnight - 1000 + 299);
    EXPECT_TRUE(rules.IsRewardedVideoInCD(E_Rebirth));
    SetTime(Midnight - 1000 + 300);
    EXPECT_FALSE(rules.IsRewardedVideoInCD(E_Rebirth));
    rules.RecordRewardedVideoCD(E_Rebirth);
    EXPECT_TRUE(rules.IsRewardedVideoInCD(E_Rebirth));
    rules.ResetRewardedVideoCD(E_Rebirth);
    EXPECT_FALSE(rules.IsRewardedVideoInCD(E_Rebirth));

    SetTime(Midnight);
    EXPECT_TRUE(rules.IsRewardedVideoMeetCap(E_Rebirth));
    rules.AddInterstitialWatchCount({});
    EXPECT_EQ(AdLogicManager::GetIntersititailWatchCount(), 1);
    SetTime(Midnight + 1);
    EXPECT_FALSE(rules.IsRewardedVideoMeetCap(E_Rebirth));
    EXPECT_EQ(rules.GetRewardedVideoWatchCount(E_RefreshGod), 0);
    EXPECT_EQ(AdLogicManager::GetIntersititailWatchCount(), 0);
}

TEST_F(AdRulesTest, VideosComeAgainWhenAClockThatWasAheadIsSetRight) {
    AdLogicModel& rules = AdLogicModel::Instance();
    SetTime(Midnight + 365 * 86'400);
    for (int watched = 0; watched < 3; ++watched) rules.AddRewardedVideoWatchCount(E_Rebirth);
    SetTime(Midnight);
    EXPECT_FALSE(rules.IsRewardedVideoInCD(E_Rebirth));
    EXPECT_FALSE(rules.IsRewardedVideoMeetCap(E_Rebirth));
}

TEST_F(AdRulesTest, TheServersRulesAreKeptWhenTheyCanBeRead) {
    ConfigManager::Instance().InitConfigs();
    AdLogicModel& rules = AdLogicModel::Instance();
    EXPECT_EQ(rules.AdConfig()->ADSettingLevel, 4);
    rules.TakeRemotoConfig(R"({"ad/config": {"adsettinglevel": 7}, "ad/reward_video_group":
        "{\"common\": [{\"Id\": 1}], \"configrewardad\": [{\"UserGroup\": 1, \"PlaceId\": 9, \"LimitPerDay\": 6}]}"})");
    const auto isTaken = [&] {
        return rules.AdConfig()->ADSettingLevel == 7 && rules.GetRewardedVideoWatchCap(E_CloseStore) == 6;
    };
    EXPECT_TRUE(isTaken());
    for (const char* broken : {"", "[]", R"({"ad/config": "", "ad/reward_video_group": ""})",
                               R"({"ad/config": {"ADSettingLevel": "x"}, "ad/reward_video_group": {"common": []}})",
                               R"({"ad/reward_video_group": {"common": [], "configrewardad": []}})"}) {
        rules.TakeRemotoConfig(broken);
        EXPECT_TRUE(isTaken()) << broken;
    }
}

TEST_F(AdRulesTest, PlayersWhoHavePaidAreInTheirOwnGroup) {
    AdLogicModel& rules = AdLogicModel::Instance();
    const auto next = [&](int group) {
        m_Player.AdsPredictUserGroup = group;
        rules.SetAdConfigDebug();
        return m_Player.AdsPredictUserGroup.Get();
    };
    EXPECT_EQ(next(0), 0);
    EXPECT_EQ(next(3), 3);
    m_Player.RevenueUSDCents = 1;
    EXPECT_EQ(next(3), 1);
    EXPECT_EQ(next(0), 1);
    EXPECT_EQ(rules.GetAdRewardConfig(E_Rebirth)->Id, 6);
}

TEST_F(AdRulesTest, APredictionCountsADayAfterTheInstallation) {
    m_Player.AdsPredictUserGroup = 3;
    PlayerPropertiesManager::Instance().Init({});  // reads the predicted group from the profile
    AdLogicModel& rules = AdLogicModel::Instance();
    const auto next = [&](int group) {
        m_Player.AdsPredictUserGroup = group;
        rules.TakeRemotoConfig("{}");
        return m_Player.AdsPredictUserGroup.Get();
    };
    EXPECT_EQ(next(2), 3);
    EXPECT_EQ(next(4), 4);
    EXPECT_EQ(next(0), 0);
    SetTime(Midnight - 1000 + 86'401);
    m_Player.Country = "de";
    EXPECT_EQ(next(0), 0);
    m_Player.Country = "FR";
    EXPECT_EQ(next(0), 3);
    m_Player.AdsUserGroupMarketingOverride = true;
    EXPECT_EQ(next(2), 2);
}

TEST_F(AdRulesTest, TimesOfTheServerMayBeAnyNumber) {
    AdLogicModel& rules = AdLogicModel::Instance();
    StorageManager::Instance().FromJson(R"({"StorageCommon": {"installedAt": 9223372036854775808},
                                            "StorageDemo": {"adVideoWatchTime": {"5": -9223372036854775808}}})");
    ASSERT_EQ(m_Player.InstalledAt, 1ull << 63);
    rules.TakeRemotoConfig("{}");
    EXPECT_EQ(m_Player.AdsPredictUserGroup, 0) << "the game was installed today";
    EXPECT_FALSE(rules.IsRewardedVideoInCD(E_Rebirth));
}

TEST(AdCountersTest, VideosAreAlsoCountedInGamesWithoutARecordForThem) {
    const KitRun<Engine::NoTransport> run;
    std::vector<std::unique_ptr<StorageBase>> records;
    records.push_back(std::make_unique<StorageCommon>());
    StorageManager::Instance().Init(std::move(records));
    AdLogicModel& rules = AdLogicModel::Instance();
    rules.AddRewardedVideoWatchCount(E_Rebirth);
    EXPECT_EQ(rules.GetRewardedVideoWatchCount(E_Rebirth), 1);
}

TEST_F(AdRulesTest, AShopClosesMoreOftenForThoseWhoPaidMore) {
    const std::pair<std::uint64_t, int> caps[] = {{0, 0},    {198, 0},   {199, 5},   {498, 5},
                                                  {499, 10}, {4998, 10}, {4999, 20}, {1ull << 63, 20}};
    for (const auto& [cents, cap] : caps) {
        m_Player.RevenueUSDCents = cents;
        EXPECT_EQ(CommonUtils::GetPaymentCap(), cap) << cents;
    }
}

TEST_F(AdRulesTest, TheCheckOfContentReportsRulesThatPreventVideos) {
    Write("rewardad", R"({"common": [{"Id": 1}, {"Id": 1, "UserGroup": 1}, {"Id": 1, "UserGroup": 2},
                                     {"Id": 1, "UserGroup": 3}],
                          "configrewardad": [{"UserGroup": 1, "PlaceId": 1, "LimitPerDay": 1},
                                             {"UserGroup": 1, "PlaceId": 2},
                                             {"UserGroup": 1, "PlaceId": 3, "LimitPerDay": -1},
                                             {"UserGroup": 1, "PlaceId": 4, "LimitPerDay": 1}]})");
    Engine::Faults faults;
    CheckAdConfigs(faults);
    ASSERT_EQ(faults.Texts.size(), 4u * 2 + 1) << faults.Text();
    EXPECT_NE(faults.Texts[0].find("place 2 (E_Energy) has no LimitPerDay for the user group 0"), std::string::npos);
    EXPECT_NE(faults.Texts[1].find("place 5 (E_GameWin) has no row"), std::string::npos);
    EXPECT_NE(faults.Texts[8].find("no row for the user group 4"), std::string::npos);
}

TEST_F(AdRulesTest, TheCheckOfContentLooksAtEverySumThatPlayersPay) {
    Write("rewardad", R"({"common": [{"Id": 1, "UserGroup": 1}],
                          "commonpay": [{"Id": 7, "IapAmount": [0, 200]}, {"Id": 8, "IapAmount": [200, 500]}],
                          "configrewardadpay": []})");
    Engine::Faults faults;
    CheckAdConfigs(faults);
    EXPECT_NE(faults.Text().find("no row for the user group 1 that has paid 200 cents"), std::string::npos);
}

TEST_F(AdRulesTest, TheCheckOfContentReportsUnknownMembers) {
    Write("game", R"({"configad": [{"ADSettingLevels": 1}]})");
    Write("rewardad", R"({"configrewardad": [{"ShowIntervall": 60}]})");
    Engine::Faults faults;
    CheckAdConfigs(faults);
    ASSERT_EQ(faults.Texts.size(), 2u) << faults.Text();
    EXPECT_NE(faults.Texts[0].find("/configad/0/ADSettingLevels: unknown member"), std::string::npos);
    EXPECT_NE(faults.Texts[1].find("/configrewardad/0/ShowIntervall: unknown member"), std::string::npos);
}

}  // namespace
}  // namespace Halvexkit
