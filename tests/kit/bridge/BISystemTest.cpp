/*
 * Raises two milestones twice through BISystem while the kit runs on a recording transport, then
 * compares the events that wait for upload with an expected text. Waiting makes BIManager write
 * its backup to the settings, decodes that batch from there and renders each event in order,
 * checking its payload type and user group on the way.
 */
#include "kit/bridge/BISystem.h"

#include <gtest/gtest.h>

#include "engine/codec/Base64.h"
#include "engine/files/Settings.h"
#include "kit/protocol/schema/ashvane_bi.pb.h"
#include "kit/protocol/schema/bi.pb.h"
#include "kit/services/ServicesWorld.h"
#include "kit/services/analytics/BIManager.h"

namespace Ashvane {
namespace {

using namespace Halvexkit::Network::API::Protocol;

// The game events that wait for their upload, as "type:data", with "!" for the first time.
std::string Waiting() {
    // The text is read from the stored backup, so it has to be written first.
    Halvexkit::BIManager::Instance().LocalBackupImmediately();
    const auto batch = Parse<CSendEvents>(*Engine::Codec::FromBase64(Engine::Settings::Text("local_bi")));
    std::string text;
    for (const BiEvent& event : batch->bi_events()) {
        const auto game = Parse<BiEventAshvane>(event.payload()).value();
        EXPECT_EQ(event.payload_type(), "BiEventAshvane");
        EXPECT_EQ(game.common().usergroupad(), 3u);
        text += std::to_string(game.game_event().game_event_type()) + ":" + std::to_string(game.game_event().data());
        text += game.game_event().whether_first_time() ? "! " : " ";
    }
    return text;
}

TEST(BISystemTest, MilestonesAreReportedOnceExceptForThoseThatMayRepeat) {
    Halvexkit::KitRun<Engine::RecordingTransport> run;
    run.Start().AdsPredictUserGroup = 3;
    BISystem events;
    for (int time = 0; time < 2; ++time) {
        events.SendGameEvent(GameEventType::FirstKill);
        events.SendGameEvent(GameEventType::FirstExskill, 7);
    }
    // The second FirstKill has left no event, while the second FirstExskill waits without its "!".
    EXPECT_EQ(Waiting(), "16:0! 49:7! 49:7 ");
}

}  // namespace
}  // namespace Ashvane
