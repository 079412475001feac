/*
 * Checks the end of a World and its way to the network. Components tell of their end through a
 * list that outlives the world. An HTTP request gets its answer in the next frame: a failure at
 * first, then the reply of the transport put in place with HttpTransport::Use.
 */
#include "engine/app/World.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/net/HttpCall.h"
#include "engine/net/RecordingTransport.h"
#include "engine/scene/Objects.h"

namespace Ashvane::Engine {

namespace {

class Witness : public Component {
public:
    std::vector<std::string>* Seen = nullptr;

protected:
    void OnQuit() override { Seen->push_back("quit"); }
    void OnDisable() override { Seen->push_back("disabled"); }
    void OnDestroy() override { Seen->push_back("destroyed"); }
};

TEST(World, ReportsItsEndToAllComponentsBeforeTheFirstIsDestroyed) {
    // Witness writes through Seen while the world is being destroyed, so the list has to be
    // declared outside the world's block.
    std::vector<std::string> seen;
    {
        const World world;
        for (const char* name : {"Here", "There"}) CreateObject(name).Add<Witness>().Seen = &seen;
    }
    EXPECT_THAT(seen, testing::ElementsAre("quit", "quit", "disabled", "destroyed", "disabled", "destroyed"));
}

TEST(World, HasNoNetworkUnlessItIsGivenOne) {
    World world;
    const Pending<HttpResult> lost = HttpSend({.Method = "GET", .Url = "http://127.0.0.1:1/"});
    world.Frame();
    EXPECT_EQ(lost.Value().Failure, "this run has no network");

    RecordingTransport network;
    network.Answer = [](const HttpRequest&) { return HttpReply{200, "here", {}}; };
    HttpTransport::Use(network);
    const Pending<HttpResult> sent = HttpSend({.Method = "GET", .Url = "https://example.com/"});
    world.Frame();
    EXPECT_EQ(sent.Value().Reply.Body, "here");
}

}  // namespace

}  // namespace Ashvane::Engine
