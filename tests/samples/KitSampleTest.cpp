#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/GameFolders.h"
#include "engine/app/World.h"
#include "engine/assets/Assets.h"
#include "engine/codec/Base64.h"
#include "engine/files/Settings.h"
#include "engine/loop/Time.h"
#include "engine/net/RecordingTransport.h"
#include "engine/scene/Objects.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "kit/protocol/schema/ashvane_bi.pb.h"
#include "kit/protocol/schema/bi.pb.h"
#include "kit/protocol/schema/profile.pb.h"
#include "kit/runtime/events/EventManager.h"
#include "kit/runtime/events/ProfileEvents.h"
#include "kit/services/analytics/BIManager.h"
#include "kit/services/profile/StorageCommon.h"
#include "kit/services/profile/StorageDemo.h"
#include "kit/services/profile/StorageManager.h"
#include "samples/kit/BI.h"

namespace Ashvane {
namespace {

// Tests the kit's shipped sample scene without a server.
class KitSampleTest : public testing::Test {
protected:
    KitSampleTest() {
        Engine::LoadScene("Sample_Kit");
        Now.Run(0.2f);
        Press("Canvas", "Login/LoginBtn");
        Now.Run(5);  // long enough to load ads
    }
    static Engine::SceneObject& Part(const std::string& root, const std::string& path) {
        return *Engine::FindRoot(root)->Child(path);
    }
    void Press(const std::string& root, const std::string& path) {
        EXPECT_TRUE(Part(root, path).ActiveInHierarchy()) << path;
        Part(root, path).Get<Engine::Button>()->Clicked.Raise();
        Now.Run(0.1f);
    }
    bool Logged(const std::string& part) const {
        return std::ranges::any_of(Now.Lines(), [&](const std::string& line) { return line.find(part) != line.npos; });
    }

    Engine::World Now{"content", GameFolders()};
};

TEST_F(KitSampleTest, ALoginThatFailsOpensTheHallAllTheSame) {
    EXPECT_TRUE(Logged("login state : False"));
    EXPECT_FALSE(Part("Canvas", "Login").Active());
    EXPECT_THAT(Part("Canvas", "Delivered").Get<Engine::Text>()->Content, testing::StartsWith("The stair was swept"));
    const auto& profile = Halvexkit::StorageManager::Instance().GetStorage<Halvexkit::StorageDemo>();
    Press("Canvas", "Hall/DirtyStorage");
    Press("Canvas", "Hall/DirtyStorage");
    EXPECT_EQ(profile.Level.Entries(), (std::map<std::string, bool>{{"1", true}, {"2", true}}));
    EXPECT_GE(profile.Coin, 10);
    const std::string coins = std::to_string(profile.Coin.Get());
    EXPECT_NE(Part("Canvas", "Hall/StorageText").Get<Engine::Text>()->Content.find(coins), std::string::npos);
}

// Without an answer the login would never end.
TEST_F(KitSampleTest, AConflictWithTheServersProfileIsAnswered) {
    auto stored = std::make_shared<Halvexkit::Network::API::Protocol::Profile>();
    stored->set_version(7);
    stored->set_json(R"({"StorageDemo":{"coin":55}})");
    Halvexkit::EventManager::Instance().Trigger<Halvexkit::ProfileConflictEvent>().Data(stored).Trigger();
    EXPECT_EQ(Halvexkit::StorageManager::Instance().RemoteVersionACK(), 7u);
    EXPECT_EQ(Halvexkit::StorageManager::Instance().GetStorage<Halvexkit::StorageDemo>().Coin, 55);
}

TEST_F(KitSampleTest, ASimulatedVideoRewardsOnlyWhenWatchedToItsEnd) {
    Press("Canvas", "Hall/PlayRV");
    const float began = Engine::Time::UnscaledNow();
    Now.Run(9);
    EXPECT_EQ(Engine::Time::UnscaledNow(), began);
    EXPECT_EQ(Part("SimulatedFilm", "Meanwhile/Countdown/Seconds").Get<Engine::Text>()->Content, "1");
    Now.Run(1.1f);
    Press("SimulatedFilm", "Afterwards/ReturnButton");
    EXPECT_TRUE(Logged("PlayRV result : True"));
    EXPECT_EQ(Engine::FindRoot("SimulatedFilm"), nullptr);

    Now.Run(3);
    Press("Canvas", "Hall/PlayRV");
    Press("SimulatedFilm", "Meanwhile/LeaveButton");
    EXPECT_TRUE(Logged("PlayRV result : False"));
}

TEST_F(KitSampleTest, AnInterstitialCanBeClosedAfterAMoment) {
    Press("Canvas", "Hall/PlayInter");
    Now.Run(3.1f);
    Press("SimulatedInterstitial", "ReturnButton");
    EXPECT_EQ(Engine::FindRoot("SimulatedInterstitial"), nullptr);
}

// The types of the game's own events that were sent so far.
std::vector<int> GameEvents() {
    using namespace Halvexkit::Network::API::Protocol;
    Halvexkit::BIManager::Instance().LocalBackupImmediately();
    const auto stored = Engine::Codec::FromBase64(Engine::Settings::Text("local_bi"));
    const auto sent = Parse<CSendEvents>(stored.value_or(""));
    std::vector<int> types;
    for (const BiEvent& event : sent->bi_events()) {
        if (event.payload_type() != "BiEventAshvane") continue;
        types.push_back(Parse<BiEventAshvane>(event.payload())->game_event().game_event_type());
    }
    return types;
}

TEST(KitSampleEventsTest, EventsWaitForTheProfile) {
    using testing::ElementsAre;
    Engine::World world{"content", GameFolders()};
    Engine::RecordingTransport unanswered;
    Engine::HttpTransport::Use(unanswered);
    Engine::CreateObject("Events").Add<BI>();
    BI::Instance()->SendGameEvent(1);
    BI::Instance()->SendGameEvent(2, "more");
    Halvexkit::BIManager::Instance();
    world.Frame();
    std::vector<std::unique_ptr<Halvexkit::StorageBase>> records;
    records.push_back(std::make_unique<Halvexkit::StorageCommon>());
    Halvexkit::StorageManager::Instance().Init(std::move(records));
    BI::Instance()->SendGameEvent(3);
    EXPECT_THAT(GameEvents(), ElementsAre(3));
    world.Frame();
    EXPECT_THAT(GameEvents(), ElementsAre(3, 1));
    world.Frame();
    EXPECT_THAT(GameEvents(), ElementsAre(3, 1, 2));
}

}  // namespace
}  // namespace Ashvane
