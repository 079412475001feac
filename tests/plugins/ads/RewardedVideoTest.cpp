#include <gtest/gtest.h>

#include "engine/audio/AudioClip.h"
#include "engine/device/Machine.h"
#include "engine/device/RecordingAds.h"
#include "kit/runtime/sound/AudioManager.h"
#include "kit/services/ServicesWorld.h"
#include "plugins/PluginsConfig.h"
#include "plugins/ads/AdsManager.h"
#include "plugins/rules/AdLogicManager.h"
#include "plugins/rules/AdLogicModel.h"
#include "plugins/rules/ConfigManager.h"

namespace Halvexkit {
namespace {

using enum RewardedVideoPositionEnum;
using Engine::AdFormat;
using Events = Engine::AdMediation::Events;

class Device : public Engine::Machine {
public:
    Engine::DeviceFacts ReadFacts() override { return {}; }
    Engine::Network ReadReachability() override { return Reached; }
    Engine::Network Reached = Engine::Network::Local;
};

constexpr const char* Tables = R"({
    "common": [{"Id": 1, "UserGroup": 0}],
    "configrewardad": [{"PlaceId": 5, "UserGroup": 1, "LimitPerDay": 2, "ShowInterval": 60},
                       {"PlaceId": 2, "UserGroup": 1, "LimitPerDay": -1},
                       {"PlaceId": 9, "UserGroup": 1, "LimitPerDay": 3}]
})";

// Tests rewarded videos from the game's request to the ad networks and back.
class RewardedVideoTest : public testing::Test, public Engine::Tracked {
protected:
    RewardedVideoTest() {
        const std::string folder = m_Run.World.Folder() + "/Configs/";
        EXPECT_TRUE(Engine::Files::Write(folder + "rewardad.json", Tables).Good);
        EXPECT_TRUE(Engine::Files::Write(folder + "game.json", R"({"configad": [{}]})").Good);
        Plexor::UsePlugins(m_Run.World, Plexor::OnlyMax);
        ConfigManager::Instance().InitConfigs();
        m_Player.InstalledAt = 1'600'000'000'000;
        Engine::Machine::Use(m_Device);
        Engine::AdMediation::Use(m_Networks);
        Plexor::AdsManager& player = Plexor::AdsManager::Instance();
        player.Initialize(false);
        m_Networks.Starts();
        m_Rules.Player = &player;
        m_Rules.ShowMessageTip = Engine::Bind<&RewardedVideoTest::HearTip>(*this);
        m_Rules.Init();
        LoadFilm();
    }
    void HearTip(const std::string&) { m_Heard += "tip "; }
    void HearEnd(bool isEarned, const std::string&) { m_Heard += isEarned ? "earned " : "nothing "; }
    bool Watch(RewardedVideoPositionEnum place) {
        return m_Rules.TryShowRewardedVideo(place, Engine::Bind<&RewardedVideoTest::HearEnd>(*this));
    }
    void Happens(Engine::Event<const std::string&> Events::* event) {
        m_Networks.Happens(AdFormat::Rewarded, event, "film");
        m_Run.World.Frame();
    }
    void LoadFilm() {  // the adapter waits two seconds before it loads a video
        m_Run.World.Run(2.3f);
        EXPECT_EQ(m_Networks.Asked.back(), "load film");
        Happens(&Events::Loaded);
    }
    static int Count(RewardedVideoPositionEnum place) {
        return AdLogicModel::Instance().GetRewardedVideoWatchCount(place);
    }

    KitRun<Engine::NoTransport> m_Run;
    StorageCommon& m_Player = m_Run.Start();
    Device m_Device;
    Engine::RecordingAds m_Networks;
    AdLogicManager& m_Rules = AdLogicManager::Instance();
    std::string m_Heard;
};

TEST_F(RewardedVideoTest, AVideoWatchedToItsEndIsRewarded) {
    EXPECT_EQ(m_Networks.Asked.front(), "key the secret key");
    EXPECT_TRUE(Watch(E_Rebirth));
    EXPECT_EQ(m_Networks.Asked.back(), "show film in E_GameWin");
    EXPECT_FALSE(Watch(E_RefreshGod));  // the only loaded video is in use
    EXPECT_EQ(Count(E_Rebirth), 0);
    Happens(&Events::Displayed);
    EXPECT_EQ(Count(E_Rebirth), 1);
    Happens(&Events::Rewarded);
    EXPECT_EQ(m_Heard, "tip ");
    Happens(&Events::Hidden);
    EXPECT_EQ(m_Heard, "tip earned ");

    LoadFilm();
    EXPECT_TRUE(Watch(E_RefreshGod));
    Happens(&Events::Displayed);
    Happens(&Events::Hidden);  // closed without a reward: the earlier reward belonged to the first video
    EXPECT_EQ(m_Heard, "tip earned nothing ");
    EXPECT_FALSE(m_Run.World.Logged("secret"));
}

TEST_F(RewardedVideoTest, AVideoThatCantBeShownIsntCounted) {
    EXPECT_TRUE(Watch(E_Rebirth));
    Happens(&Events::DisplayFailed);
    EXPECT_EQ(m_Heard, "nothing ");
    EXPECT_EQ(Count(E_Rebirth), 0);
    LoadFilm();
    EXPECT_TRUE(Watch(E_Rebirth));
    Happens(&Events::Displayed);
    Happens(&Events::LoadFailed);
    LoadFilm();
    EXPECT_TRUE(Watch(E_RefreshGod));
    m_Run.World.Frame();
    EXPECT_EQ(m_Heard, "nothing nothing ") << "the caller of the film that never ended is told";
}

TEST_F(RewardedVideoTest, MusicThatWasPausedForAVideoGoesOnAfterIt) {
    Engine::AudioClip song;
    const int music = AudioManager::PlayMusic(&song, 1, true, false);
    m_Run.World.Frame();
    AudioManager::PauseAllMusic();
    EXPECT_TRUE(Watch(E_Rebirth));
    Happens(&Events::Displayed);
    EXPECT_TRUE(AudioManager::GetAudio(music)->Paused());
    Happens(&Events::Hidden);
    EXPECT_TRUE(AudioManager::GetAudio(music)->Playing());
}

TEST_F(RewardedVideoTest, AnEarnedVideoCountsEvenWhenTheNetworkDidntReportThatItWasShown) {
    EXPECT_TRUE(Watch(E_Rebirth));
    Happens(&Events::Rewarded);
    Happens(&Events::Hidden);
    EXPECT_EQ(m_Heard, "earned ");
    EXPECT_EQ(Count(E_Rebirth), 1);
}

TEST_F(RewardedVideoTest, ASecondRequestDoesntTakeTheRewardOfAVideoThatIsAboutToAppear) {
    EXPECT_TRUE(Watch(E_Rebirth));
    Happens(&Events::Loaded);  // the next video is loaded already
    EXPECT_FALSE(Watch(E_RefreshGod));
    Happens(&Events::Displayed);
    Happens(&Events::Rewarded);
    Happens(&Events::Hidden);
    EXPECT_EQ(m_Heard, "tip earned ");

    EXPECT_TRUE(Watch(E_RefreshGod));
    Happens(&Events::Loaded);
    m_Run.World.Run(11);  // the video never appears
    EXPECT_TRUE(Watch(E_RefreshGod));
    m_Run.World.Frame();
    EXPECT_EQ(m_Heard, "tip earned nothing ");
}

TEST_F(RewardedVideoTest, AnInterstitialThatClosesLateTakesNoReward) {
    EXPECT_TRUE(Watch(E_Rebirth));
    Happens(&Events::Rewarded);
    m_Networks.Happens(AdFormat::Interstitial, &Events::Hidden, "interlude");
    Happens(&Events::Hidden);
    EXPECT_EQ(m_Heard, "earned ");
}

TEST_F(RewardedVideoTest, EachRuleRefuses) {
    m_Device.Reached = Engine::Network::None;
    m_Run.World.Run(1.1f);
    EXPECT_FALSE(Watch(E_Rebirth));
    EXPECT_EQ(m_Heard, "tip ");
    m_Device.Reached = Engine::Network::Carrier;
    m_Run.World.Run(1.1f);

    AdLogicModel& counts = AdLogicModel::Instance();
    counts.AddRewardedVideoWatchCount(E_Rebirth);
    EXPECT_FALSE(Watch(E_Rebirth));  // too soon after the last video
    m_Run.World.Run(61, 1);
    EXPECT_TRUE(m_Rules.ShouldShowRV(E_Rebirth, false));
    counts.AddRewardedVideoWatchCount(E_Rebirth);
    m_Run.World.Run(61, 1);
    EXPECT_FALSE(Watch(E_Rebirth));  // the day's limit is reached
    EXPECT_TRUE(
        m_Run.World.Logged("不能曝光激励视频E_GameWin广告位，原因是：CommonMonetizationEventReasonAdOverdisplay"));
    EXPECT_FALSE(Watch(E_MoreGuest));
    m_Player.RevenueUSDCents = 500;
    EXPECT_FALSE(Watch(E_CloseStore));
    EXPECT_EQ(m_Heard, "tip ");

    m_Run.World.SetTime(1'600'000'000'000 + 86'400'000);
    EXPECT_TRUE(Watch(E_Rebirth));
}

class Insatiable : public Engine::Tracked {
public:
    void Watch() {
        AdLogicManager::Instance().TryShowRewardedVideo(E_RefreshGod, Engine::Bind<&Insatiable::OnEnd>(*this));
    }
    void OnEnd(bool, const std::string&) {
        if (++Films == 1) Watch();
    }
    int Films = 0;
};

TEST_F(RewardedVideoTest, TheEndOfOneMayBeginTheNext) {
    Insatiable viewer;
    viewer.Watch();
    m_Networks.Happens(AdFormat::Rewarded, &Events::Hidden, "film");
    m_Networks.Happens(AdFormat::Rewarded, &Events::Loaded, "film");
    m_Run.World.Frame();
    EXPECT_EQ(viewer.Films, 1);
    EXPECT_EQ(m_Networks.Asked.back(), "show film in E_Energy");
    Happens(&Events::Hidden);
    EXPECT_EQ(viewer.Films, 2);
}

TEST_F(RewardedVideoTest, InterstitialsTellWhenTheyClose) {
    m_Run.World.Run(2.2f);
    m_Networks.Happens(AdFormat::Interstitial, &Events::Loaded, "interlude");
    m_Run.World.Frame();
    EXPECT_TRUE(m_Rules.TryShowInterstitial(InterstitialEnumeration::E_Background));
    EXPECT_EQ(m_Networks.Asked.back(), "show interlude in E_Background");
    m_Networks.Happens(AdFormat::Interstitial, &Events::Hidden, "interlude");
    m_Run.World.Run(2.2f);
    EXPECT_EQ(m_Networks.Asked.back(), "load interlude");
}

}  // namespace
}  // namespace Halvexkit
