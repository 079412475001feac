#include <gtest/gtest.h>

#include "engine/codec/Base64.h"
#include "engine/codec/Ciphers.h"
#include "engine/files/Settings.h"
#include "kit/protocol/Messages.h"
#include "kit/protocol/schema/bi.pb.h"
#include "kit/services/ServicesWorld.h"
#include "kit/services/account/AccountManager.h"
#include "kit/services/analytics/BIManager.h"
#include "kit/services/remote/FirebaseState.h"

namespace Halvexkit {
namespace {

using namespace Network::API::Protocol;

class AnalyticsTest : public testing::Test {
protected:
    AnalyticsTest() {
        m_Run.Servers.Answer = [this](const Engine::HttpRequest&) { return m_Reply; };
        m_Run.Start();
    }
    static CSendEvents Stored() {
        BIManager::Instance().LocalBackupImmediately();
        return Parse<CSendEvents>(*Engine::Codec::FromBase64(Engine::Settings::Text("local_bi"))).value();
    }

    KitRun<Engine::RecordingTransport> m_Run;
    std::optional<Engine::HttpReply> m_Reply;
};

TEST_F(AnalyticsTest, EventsAreSentInBatchesOfTheOldest) {
    m_Reply = {200, "", {{"x-errno", "0"}}};
    for (int i = 0; i < 130; ++i) BIManager::Instance().SendEvent("BiEventCommon", std::to_string(i));
    m_Run.World.Run(8.5f);
    ASSERT_EQ(m_Run.Servers.Sent.size(), 1u);
    CSendEvents left = Stored();
    EXPECT_EQ(left.bi_events(0).payload(), "128");
    EXPECT_EQ(left.bi_events(0).common().environment(), "prod");
    m_Run.World.Run(8.5f);
    EXPECT_EQ(m_Run.Servers.Sent.size(), 2u);
    m_Run.World.Run(2.5f);
    EXPECT_FALSE(Engine::Settings::Has("local_bi"));
}

TEST_F(AnalyticsTest, ABatchIsGivenUpAfterSixTries) {
    BIManager::Instance().SendEvent("BiEventCommon", "x");
    m_Run.World.Run(100, 0.1f);
    const auto tries = std::ranges::count_if(
        m_Run.Servers.Sent, [](const Engine::HttpRequest& request) { return request.Url.ends_with("/bi"); });
    EXPECT_EQ(tries, 6);
    EXPECT_FALSE(Engine::Settings::Has("local_bi"));
}

TEST_F(AnalyticsTest, ABatchIsStoredUntilTheServerHasIt) {
    BIManager::Instance().SendEvent("BiEventCommon", "first");
    m_Run.World.Run(9);
    ASSERT_FALSE(m_Run.Servers.Sent.empty());
    BIManager::Instance().SendEvent("BiEventCommon", "second");
    const CSendEvents kept = Stored();
    ASSERT_GE(kept.bi_events_size(), 2);
    EXPECT_EQ(kept.bi_events(0).payload(), "first");
    EXPECT_EQ(kept.bi_events(kept.bi_events_size() - 1).payload(), "second");
}

// The game reports nothing by itself after a login that was restored.
TEST_F(AnalyticsTest, EventsOfAnAppThatWasKilledAreSentAtTheNextStart) {
    CSendEvents before;
    before.add_bi_events()->set_payload("before");
    Engine::Settings::SetText("local_bi", Engine::Codec::ToBase64(Encode(before)));
    m_Reply = {200, "", {{"x-errno", "0"}}};
    AccountManager::Instance();
    m_Run.World.Run(12);
    EXPECT_FALSE(Engine::Settings::Has("local_bi"));
    EXPECT_TRUE(Engine::Settings::Has("session_state"));
}

TEST_F(AnalyticsTest, AFloodLosesTheOldestAndErrorsAreLimited) {
    constexpr std::int64_t Now = 1'600'000'000'000;
    m_Run.World.SetTime(Now);
    for (int i = 0; i < 4097; ++i) BIManager::Instance().SendEvent("BiEventCommon", std::to_string(i));
    CSendEvents kept = Stored();
    EXPECT_EQ(kept.bi_events_size(), 4096);
    EXPECT_EQ(kept.bi_events(0).payload(), "1");

    const std::exception_ptr error = std::make_exception_ptr(Engine::Error("no coffee"));
    BIManager::Instance().SendException(error, 0, "CSendEvents");
    for (int i = 0; i < 12; ++i) BIManager::Instance().SendException(error, 0, "CGetConfig");
    kept = Stored();
    EXPECT_EQ(kept.bi_events(4096 - 11).payload(), "4096");
    const auto last = Parse<BiEventCommon>(kept.bi_events(4095).payload());
    EXPECT_EQ(last->error_event().errmsg(), "no coffee");
    EXPECT_EQ(last->error_event().protocol(), "CGetConfig");

    m_Run.World.SetTime(Now + 10'000);
    BIManager::Instance().SendException(std::make_exception_ptr(Engine::Error("no tea")), 0, "CGetConfig");
    kept = Stored();
    EXPECT_EQ(Parse<BiEventCommon>(kept.bi_events(4095).payload())->error_event().errmsg(), "no tea");
}

TEST_F(AnalyticsTest, ABackupBeforeTheFirstFrameKeepsTheEventsOfTheLastRun) {
    CSendEvents before;
    before.add_bi_events()->set_payload("before");
    Engine::Settings::SetText("local_bi", Engine::Codec::ToBase64(Encode(before)));
    BIManager::Instance().SendEvent("BiEventCommon", "now");
    EXPECT_EQ(Stored().bi_events_size(), 2);
    m_Run.World.Frames(2);
    const CSendEvents kept = Stored();
    const auto count = [&](const char* payload) {
        return std::ranges::count(kept.bi_events(), payload, [](const BiEvent& event) { return event.payload(); });
    };
    EXPECT_EQ(count("before"), 1);
    EXPECT_EQ(count("now"), 1);
}

TEST_F(AnalyticsTest, ErrorsAreReportedToTheAnalyticsSuiteOnceItIsReady) {
    struct Suite : Engine::AnalyticsSuite {
        void ReportException(const std::string&, const std::string& text, const std::string&) override {
            Heard.push_back(text);
        }
        std::vector<std::string> Heard;
    } suite;
    Engine::AnalyticsSuite::Use(suite);
    const auto fail = [](const char* text) {
        BIManager::Instance().SendException(std::make_exception_ptr(Engine::Error(text)), 0, "CGetConfig");
    };
    fail("no coffee");
    FirebaseState::Instance().Initialized = true;
    fail("no tea");
    EXPECT_EQ(suite.Heard, std::vector<std::string>{"no tea"});
}

TEST(SessionTest, EndsWithABreakOfMoreThanHalfAnHourAndAfterSixHours) {
    constexpr std::int64_t now = 1'600'000'000'000;
    const struct {
        std::int64_t Start, Tick;  // milliseconds ago
        bool GoesOn;
    } cases[] = {{1'900'000, 1'800'000, true},
                 {1'900'000, 1'800'001, false},
                 {21'600'005, 5, true},
                 {21'600'006, 5, false},
                 {1000, -5000, false}};  // the clock was set back
    for (const auto& [start, tick, goesOn] : cases) {
        KitRun<Engine::NoTransport> run;
        run.World.SetTime(now);
        const std::string began = R"({"sessionStartTime":)" + std::to_string(now - start);
        Engine::Settings::SetText("session_state", began + R"(,"lastTickTime":)" + std::to_string(now - tick) + "}");
        BIManager::Instance();
        run.World.Frame(0);
        EXPECT_EQ(Engine::Settings::Text("session_state").starts_with(began), goesOn) << start << " " << tick;
    }
}

}  // namespace
}  // namespace Halvexkit
