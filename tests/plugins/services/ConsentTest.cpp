#include <gtest/gtest.h>

#include "engine/files/Settings.h"
#include "engine/net/RecordingTransport.h"
#include "engine/scene/Component.h"
#include "engine/scene/Objects.h"
#include "engine/scene/StartRoutine.h"
#include "kit/runtime/KitWorld.h"
#include "plugins/analytics/iOSATTManager.h"

namespace Halvexkit {
namespace {

class Host : public Engine::Component {};

TEST(Consent, OnlyAStateThatWasFetchedIsStored) {
    Engine::RecordingTransport servers;
    KitWorld world;
    Engine::HttpTransport::Use(servers);
    Host& host = Engine::CreateObject("Host").Add<Host>();
    const auto fetch = [&](std::optional<Engine::HttpReply> reply) {
        servers.Answer = [reply](const Engine::HttpRequest&) { return reply; };
        Engine::StartRoutine(host, iOSATTManager::RequestATTState());
        world.Frames(3);
        return Engine::Settings::Text(iOSATTManager::KEY_ATT_STATE_VALUE);
    };
    EXPECT_EQ(fetch(std::nullopt), "");
    EXPECT_EQ(fetch({{200, "allowed", {}}}), "allowed");
    EXPECT_EQ(fetch({{200, "", {}}}), "allowed");
    EXPECT_EQ(fetch({{404, "no such file", {}}}), "allowed");
    EXPECT_TRUE(servers.Sent.front().Url.ends_with("att.version"));
}

TEST(Consent, AForbiddenTrackingIsSaid) {
    const KitWorld world;
    iOSATTManager::AutoTracking();
    EXPECT_FALSE(world.Logged("alrady forbid"));
    iOSATTManager::SetForbidAutoModeState(1);
    iOSATTManager::AutoTracking();
    EXPECT_TRUE(world.Logged("alrady forbid"));
}

}  // namespace
}  // namespace Halvexkit
