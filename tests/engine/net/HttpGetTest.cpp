/*
 * Checks the two ways to fetch a whole reply: HttpGet, which returns a pending value, and
 * HttpGetNow, which blocks until it has an answer or throws. The first test puts a recording
 * transport in place of the network and lets posted work deliver the results. The second talks to
 * a local server and needs no posted work. They also differ over files: HttpGet reads them, while
 * HttpGetNow refuses them.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>
#include <string>

#include "TestServer.h"
#include "engine/base/Error.h"
#include "engine/base/PerWorld.h"
#include "engine/loop/MainThread.h"
#include "engine/net/HttpCall.h"
#include "engine/net/RecordingTransport.h"
#include "support/FreshFolder.h"

namespace Ashvane::Engine {

namespace {

using testing::ElementsAre;

TEST(HttpGet, GetsWholeRepliesAndFiles) {
    const WorldState world;
    RecordingTransport network;
    HttpTransport::Use(network);
    network.Answer = [](const HttpRequest& request) { return HttpReply{404, "no " + request.Url, {}}; };
    SetUserAgent("Game/Shop/1.0");
    const FreshFolder folder;
    const std::string path = folder / "a file";
    std::ofstream(path) << "content";
    const Pending<HttpReply> page = HttpGet("https://example.com/x"), file = HttpGet(path),
                             url = HttpGet("file:///" + path), none = HttpGet("/no/such/file");
    // Results arrive through posted work, so even a file that could be read at once is not done
    // before RunPosted.
    EXPECT_FALSE(page.Done() || file.Done());
    // Without an answer function the recording transport fails the requests that follow, which
    // stands for being offline.
    network.Answer = nullptr;
    const Pending<HttpReply> offline = HttpGet("https://example.com/y");
    MainThread::RunPosted();

    EXPECT_EQ(page.Value().Body, "no https://example.com/x");
    // A 404 is still a reply: the pending value is fulfilled and its body can be read, but Success
    // is false. Failed is for requests that got no reply.
    EXPECT_FALSE(page.Value().Success());
    EXPECT_THAT(network.Sent[0].Headers, ElementsAre(testing::Pair("User-Agent", "Game/Shop/1.0")));
    EXPECT_EQ(file.Value().Body, "content");
    EXPECT_TRUE(url.Value().Success());
    EXPECT_TRUE(none.Failed());
    EXPECT_TRUE(offline.Failed());
}

TEST(HttpGet, MayBlockItsCaller) {
    const WorldState world;
    TestServer server([](const std::string& request) {
        // An empty answer leaves the request open, so the call for /silent can end only by its
        // 0.05 seconds running out.
        return request.starts_with("GET /silent") ? "" : HttpAnswer("200 OK", {}, "text");
    });
    EXPECT_EQ(HttpGetNow(server.Url("/"), 20).Body, "text");
    EXPECT_THROW(HttpGetNow(server.Url("/silent"), 0.05f), Error);
    EXPECT_THROW(HttpGetNow("http://example.com", 20), Error);
    const FreshFolder folder;
    std::ofstream(folder / "own") << "the player's own";
    // The slash binds before the plus, so the file's full path is built first and then tried both
    // bare and as a file address.
    for (const char* lead : {"", "file://"}) EXPECT_THROW(HttpGetNow(lead + folder / "own", 20), Error);
    EXPECT_FALSE(MainThread::AnyPosted()) << "no frame is needed";
}

}  // namespace

}  // namespace Ashvane::Engine
