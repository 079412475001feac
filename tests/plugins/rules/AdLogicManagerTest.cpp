#include "plugins/rules/AdLogicManager.h"

#include <gtest/gtest.h>

#include "engine/codec/Base64.h"
#include "engine/files/Settings.h"
#include "kit/protocol/Messages.h"
#include "kit/protocol/schema/bi.pb.h"
#include "kit/services/ServicesWorld.h"
#include "kit/services/analytics/BIManager.h"
#include "plugins/rules/AdLogicModel.h"
#include "plugins/rules/ConfigManager.h"

namespace Halvexkit {
namespace {

using namespace Network::API::Protocol;
using enum RewardedVideoPositionEnum;

class ScriptedPlayer : public Engine::Tracked, public Plexor::AdsPlayer {
public:
    bool IsRewardReady() override { return Ready; }
    bool IsInterstitialReady() override { return Ready; }
    void PlayReward(Told shown, ToldWhether ended, const std::string& placement) override {
        Shown = shown, Ended = ended, Placement = placement;
    }
    void PlayInterstitial(Told closed, const std::string& placement) override {
        Closed = closed, Placement = placement;
    }
    void ShowBanner() override {}
    void ShowMrec() override {}
    bool ShowOfferwall(const std::string&, int, ToldWhether, ToldWhether closed) override {
        closed(true);
        return true;
    }
    void HandleLoad(Plexor::AD_Type) override { ++Loads; }

    bool Ready = true;
    int Loads = 0;
    std::string Placement;
    Told Shown, Closed;
    ToldWhether Ended;
};

class AdLogicManagerTest : public testing::Test, public Engine::Tracked {
protected:
    AdLogicManagerTest() {
        const std::string folder = m_Run.World.Folder() + "/Configs/";
        for (const char* name : {"rewardad.json", "game.json"}) {
            const auto text = Engine::Files::Read(std::string(ASHVANE_CONTENT "/resources/Configs/") + name);
            EXPECT_TRUE(Engine::Files::Write(folder + name, text.value()).Good);
        }
        m_Run.Start();
        ConfigManager::Instance().InitConfigs();
        m_Ads.Player = &m_Player;
        m_Ads.ShowMessageTip = Engine::Bind<&AdLogicManagerTest::HearTip>(*this);
        EXPECT_TRUE(m_Ads.Init());
    }
    void HearTip(const std::string&) { ++m_Tips; }
    void HearEnd(bool isEarned, const std::string&) { m_Ends += isEarned ? "earned " : "nothing "; }
    bool Watch(RewardedVideoPositionEnum place) {
        return m_Ads.TryShowRewardedVideo(place, Engine::Bind<&AdLogicManagerTest::HearEnd>(*this));
    }
    // The ad events that were sent so far, as "type:reason".
    static std::string Events() {
        BIManager::Instance().LocalBackupImmediately();
        std::string events;
        const auto stored = Engine::Codec::FromBase64(Engine::Settings::Text("local_bi"));
        const auto sent = Parse<CSendEvents>(stored.value_or(""));
        for (const BiEvent& event : sent->bi_events()) {
            const auto common = Parse<BiEventCommon>(event.payload());
            if (!common || !common->has_common_monetization_ad_event()) continue;
            const auto& ad = common->common_monetization_ad_event();
            events += std::to_string(ad.monetization_event_type()) + ":" + std::to_string(ad.reason()) + " ";
        }
        return events;
    }

    KitRun<Engine::RecordingTransport> m_Run;  // a transport is needed, because without one no events are reported
    ScriptedPlayer m_Player;
    AdLogicManager& m_Ads = AdLogicManager::Instance();
    int m_Tips = 0;
    std::string m_Ends;
};

TEST_F(AdLogicManagerTest, ACallerLearnsOnceHowTheVideoEnded) {
    EXPECT_TRUE(Watch(E_Rebirth));
    EXPECT_EQ(m_Player.Placement, "E_GameWin");
    m_Player.Shown();
    m_Player.Ended(true);
    EXPECT_TRUE(Watch(E_Rebirth));
    m_Player.Shown();
    m_Player.Ended(false);
    EXPECT_EQ(m_Ends, "earned nothing ");
    EXPECT_EQ(AdLogicModel::Instance().GetRewardedVideoWatchCount(E_Rebirth), 2);

    EXPECT_TRUE(Watch(E_Rebirth));
    m_Player.Ended(false);  // the video couldn't be shown
    EXPECT_EQ(m_Ends, "earned nothing nothing ");
    EXPECT_EQ(AdLogicModel::Instance().GetRewardedVideoWatchCount(E_Rebirth), 2);
    EXPECT_EQ(Events(), "2:0 4:0 2:0 21:0 2:0 ");
}

TEST_F(AdLogicManagerTest, TheCallerOfARefusedVideoIsntCalled) {
    m_Player.Ready = false;
    EXPECT_FALSE(m_Ads.ShouldShowRV(E_Rebirth, false));
    EXPECT_EQ(m_Tips, 0);  // only `TryShowRewardedVideo` shows a tip
    EXPECT_FALSE(Watch(E_Rebirth));
    EXPECT_EQ(m_Tips, 1);
    m_Player.Ready = true;
    for (int film = 0; film < 20; ++film) AdLogicModel::Instance().AddRewardedVideoWatchCount(E_MoreGuest);
    EXPECT_FALSE(Watch(E_MoreGuest));
    EXPECT_TRUE(m_Ads.ShouldShowRV("E_RefreshGod", false));
    EXPECT_TRUE(m_Ads.ShouldShowRV("2", false));
    EXPECT_FALSE(m_Ads.ShouldShowRV("Unknown", false));
    EXPECT_EQ(m_Tips, 1);
    EXPECT_EQ(m_Ends, "");

    EXPECT_FALSE(m_Ads.ShouldShowRV(E_MoreGuest, true));
    m_Run.World.Run(1);
    EXPECT_FALSE(m_Ads.ShouldShowRV(E_MoreGuest, true));
    m_Run.World.Run(5);
    EXPECT_EQ(Events(), "");
    m_Run.World.Run(0.5f);
    EXPECT_EQ(Events(), "3:4 ");
}

TEST_F(AdLogicManagerTest, InterstitialsKeepTheirDistance) {
    using enum InterstitialEnumeration;
    EXPECT_TRUE(m_Ads.TryShowInterstitial(E_PopupClose));
    m_Player.Closed();
    EXPECT_EQ(Events(), "5:0 11:0 ");
    // False once after each ad, and the call clears that.
    EXPECT_FALSE(m_Ads.ShouldShowInterstitial(E_Background, false));
    EXPECT_TRUE(m_Ads.ShouldShowInterstitial(E_Background, false));
    EXPECT_FALSE(m_Ads.TryShowInterstitial(E_PopupClose));
    EXPECT_EQ(m_Tips, 1);
    EXPECT_EQ(m_Ads.GetIntersititailCDCountDown(), 360);
    m_Ads.ResetAdCD();
    EXPECT_TRUE(m_Ads.ShouldShowInterstitial(E_PopupClose, false));
    m_Ads.RecordBackgroundTime();
    EXPECT_FALSE(m_Ads.ShouldShowInterstitial(E_Background, false));
    m_Run.World.Run(2.1f);
    EXPECT_EQ(m_Player.Loads, 1);
}

TEST_F(AdLogicManagerTest, EachTypeOfAdHasItsOwnRules) {
    const auto never = [](const std::string&) { return true; };
    m_Ads.RegisterFailDelegate(Plexor::AD_Type::Banner, BiEventCommon::COMMON_MONETIZATION_EVENT_REASON_AD_PAID, never);
    EXPECT_FALSE(m_Ads.TryShowBannerInternal("Menu"));
    EXPECT_TRUE(m_Ads.TryShowMrecrInternal("Menu"));
    EXPECT_TRUE(m_Ads.TryShowOfferWallInternal("Shop", "IronSource", 0, {}, {}));
    EXPECT_EQ(Events(), "19:0 20:0 ");
}

TEST_F(AdLogicManagerTest, TheFifteenthVideoOfADayIsAStage) {
    const StorageCommon& player = StorageManager::Instance().GetStorage<StorageCommon>();
    for (int film = 1; film <= 15; ++film) {
        EXPECT_EQ(player.AdCountStageState, 0);
        EXPECT_TRUE(Watch(E_RefreshGod));
        m_Player.Ended(true);
    }
    EXPECT_EQ(player.AdCountStageState, 1);
    for (const std::int64_t day : {1, 0}) {  // the clock of day 1 was ahead
        m_Run.World.SetTime(1'600'000'000'000 + day * 86'400'000);
        EXPECT_TRUE(Watch(E_RefreshGod));
        m_Player.Ended(true);
        EXPECT_EQ(player.AdRewardWatchedCount, 1) << day;
        EXPECT_EQ(player.AdCountStageState, 0);
    }
}

class Monitor : public Engine::Tracked, public AdPlacementMonitor {
public:
    void Check() override { ++Checks; }
    int Checks = 0;
};

TEST_F(AdLogicManagerTest, MonitorsLookTenTimesASecond) {
    Monitor stays, leaves;
    m_Ads.RegisterPlacementMonitor(leaves);
    m_Ads.RegisterPlacementMonitor(stays);
    m_Ads.UnregisterPlacementMonitor(leaves);
    m_Run.World.Run(1.05f, 0.01f);
    EXPECT_NEAR(stays.Checks, 10, 1);
    EXPECT_EQ(leaves.Checks, 0);
}

}  // namespace
}  // namespace Halvexkit
