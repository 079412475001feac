/*
 * Checks how files are kept in memory and on disk and how downloads use both. The download tests
 * call Get, which asks the manager for a URL and writes each answer into Heard as caller, result,
 * status and bytes. Servers.Answer decides what the recorded transport replies, and frames of the
 * world must pass before a network answer arrives. A file found in memory is answered at once
 * instead.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <thread>

#include "KitWorld.h"
#include "engine/net/RecordingTransport.h"
#include "kit/runtime/files/FileMemoryCacheManager.h"
#include "kit/runtime/files/NetworkFileIOManager.h"
#include "support/Reports.h"

namespace Halvexkit {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

FileBytes Bytes(std::size_t count) { return std::make_shared<const std::string>(count, 'x'); }

TEST(MemoryCache, TheLeastUsedFilesMakeRoom) {
    const KitWorld world;
    FileMemoryCacheManager& cache = FileMemoryCacheManager::Instance();
    // A file must be smaller than the limit: one byte more than this equals the limit and isn't
    // kept.
    constexpr std::size_t largest = FileMemoryCacheManager::MaxSingleFileMemoryCacheSize - 1;
    cache.AddDataToMemoryCache("too large", Bytes(largest + 1));
    EXPECT_EQ(cache.GetDataFromMemoryCache("too large"), nullptr);

    for (int i = 0; i < 10; i++) cache.AddDataToMemoryCache(std::to_string(i), Bytes(largest));
    EXPECT_EQ(cache.CurrentMemoryCacheSize(), 10 * largest);
    // Reading counts as use. File 0 was the oldest of the ten, but after this file 1 is, so adding
    // an eleventh pushes out 1.
    EXPECT_NE(cache.GetDataFromMemoryCache("0"), nullptr);
    cache.AddDataToMemoryCache("next", Bytes(largest));
    EXPECT_NE(cache.GetDataFromMemoryCache("0"), nullptr) << "it was just used";
    EXPECT_EQ(cache.GetDataFromMemoryCache("1"), nullptr);
    EXPECT_NE(cache.GetDataFromMemoryCache("2"), nullptr);

    // Adding under a known key replaces the file and its size: nine large ones and 3 bytes remain.
    cache.AddDataToMemoryCache("next", Bytes(3));
    EXPECT_EQ(cache.CurrentMemoryCacheSize(), 9 * largest + 3);
    cache.ClearMemoryCache();
    EXPECT_EQ(cache.CurrentMemoryCacheSize(), 0u);
    EXPECT_EQ(cache.GetDataFromMemoryCache("next"), nullptr);
}

class Downloads : public testing::Test {
protected:
    Downloads() {
        Engine::HttpTransport::Use(Servers);
        Servers.Answer = [](const Engine::HttpRequest&) { return Engine::HttpReply{200, "picture", {}}; };
    }

    // Returns the bytes if they are in memory, or null if the caller has to wait. The listener is
    // told in both cases.
    FileBytes Get(const std::string& url, const std::string& caller = "") {
        return NetworkFileIOManager::Instance().GetFileBytesWithUrl(
            url, Engine::BindClosure(Owner, [this, caller](bool success, const std::string& bytes, int status) {
                Heard.push_back(caller + (success ? "good " : "bad ") + std::to_string(status) + " " + bytes);
            }));
    }

    // Declared before World, so the transport is still there while the world is torn down.
    Engine::RecordingTransport Servers;
    KitWorld World;
    Engine::Tracked Owner;
    std::vector<std::string> Heard;
};

// The number in the query is easy to find, so that a test can check that it doesn't get into the
// log.
const std::string Url = "https://example.com/a.png?token=51015";

TEST_F(Downloads, AnswerAllWaitingCallersAndLaterOnesFromMemory) {
    EXPECT_EQ(Get(Url, "first "), nullptr);
    // The second caller joins the request that is already running: one request is sent for both,
    // as the count below shows.
    EXPECT_EQ(Get(Url, "second "), nullptr);
    EXPECT_FALSE(NetworkFileIOManager::Instance().IsImageDownloaded(Url));
    World.Frames(3);
    EXPECT_THAT(Heard, ElementsAre("first good 200 picture", "second good 200 picture"));
    EXPECT_TRUE(NetworkFileIOManager::Instance().IsImageDownloaded(Url));

    const FileBytes known = Get(Url, "third ");
    ASSERT_NE(known, nullptr);
    EXPECT_EQ(*known, "picture");
    // An answer from memory comes without a frame and with status 0, since no server was asked.
    EXPECT_EQ(Heard.back(), "third good 0 picture");
    EXPECT_EQ(Servers.Sent.size(), 1u);
    EXPECT_FALSE(World.Logged("51015"));

    EXPECT_EQ(Get(""), nullptr);
    EXPECT_EQ(NetworkFileIOManager::Url2Key(""), "");
    // The key is the MD5 digest of the URL in lower-case hexadecimal, and an empty URL has an
    // empty key.
    EXPECT_EQ(NetworkFileIOManager::Url2Key("abc"), "900150983cd24fb0d6963f7d28e17f72");
}

TEST_F(Downloads, AnErrorPageIsNoFile) {
    Servers.Answer = [](const Engine::HttpRequest&) { return Engine::HttpReply{404, "not here", {{"ETag", "x"}}}; };
    Get(Url);
    World.Frames(3);
    // Without an answer function the request fails without a status, which is reported as 0 with
    // no bytes.
    Servers.Answer = nullptr;
    Get(Url);
    World.Frames(3);
    EXPECT_THAT(Heard, ElementsAre("bad 404 not here", "bad 0 "));
    // The error page's ETag wasn't kept, or the second request would have sent it back.
    EXPECT_THAT(Servers.Sent.back().Headers, testing::Not(testing::Contains(testing::Key("If-None-Match"))));
}

TEST_F(Downloads, APartOrNothingIsNotTheFile) {
    // 206 brings a part of the file, and 304 refers to a kept copy that doesn't exist here. Both
    // count as failures, though they aren't error statuses.
    for (const int status : {206, 304}) {
        Servers.Answer = [&](const Engine::HttpRequest&) { return Engine::HttpReply{status, "pict", {}}; };
        Get(Url);
        World.Frames(3);
        EXPECT_FALSE(NetworkFileIOManager::Instance().IsImageDownloaded(Url));
    }
    EXPECT_THAT(Heard, ElementsAre("bad 206 pict", "bad 304 pict"));
}

TEST_F(Downloads, ACallerMayAskForTheNextFileAtOnce) {
    const Engine::Tracked owner;
    // This listener starts another download while the waiting ones are being called, and then
    // throws. Neither may keep the other caller from its answer. The next file comes last because
    // it needs a request of its own.
    NetworkFileIOManager::Instance().GetFileBytesWithUrl(Url,
                                                         Engine::BindClosure(owner, [&](bool, const std::string&, int) {
                                                             Get("https://example.com/next", "next ");
                                                             throw Engine::Error("this caller fails");
                                                         }));
    Get(Url, "other ");
    Engine::ExpectReport("this caller fails");
    World.Frames(5);
    EXPECT_THAT(Heard, ElementsAre("other good 200 picture", "next good 200 picture"));
}

TEST_F(Downloads, DontCallRemovedListeners) {
    Get(Url, "forgotten ");
    // Just the listeners are dropped. The download goes on, and its file is kept.
    NetworkFileIOManager::Instance().RemoveGetFileBytesResponse(Url);
    World.Frames(3);
    EXPECT_THAT(Heard, IsEmpty());
    EXPECT_TRUE(NetworkFileIOManager::Instance().IsImageDownloaded(Url));
}

TEST_F(Downloads, OtherThreadsMayAsk) {
    // The manager is made here first, so the other thread merely finds it.
    NetworkFileIOManager::Instance();
    std::thread([&] { Get(Url, "thread "); }).join();
    World.Frames(3);
    EXPECT_THAT(Heard, ElementsAre("thread good 200 picture"));
}

TEST_F(Downloads, AKeptFileIsOnlySentAgainWhenItHasChanged) {
    Servers.Answer = [](const Engine::HttpRequest& request) {
        const bool known =
            std::ranges::count(request.Headers, std::pair<std::string, std::string>("If-None-Match", "\"1\"")) > 0;
        return known ? Engine::HttpReply{304, "", {}} : Engine::HttpReply{200, "picture", {{"ETag", "\"1\""}}};
    };
    Get(Url, "first ");
    World.Frames(3);
    // With memory empty, the second Get has to ask the server. It sends the kept ETag and gets a
    // 304 without a body, but the caller sees status 200 and the bytes that were kept.
    FileMemoryCacheManager::Instance().ClearMemoryCache();
    Get(Url, "second ");
    World.Frames(3);
    EXPECT_THAT(Heard, ElementsAre("first good 200 picture", "second good 200 picture"));
    EXPECT_EQ(Servers.Sent.size(), 2u);
}

TEST(DiskCache, OldFilesGoThenTheOldestUntilTheRestFits) {
    const KitWorld world;
    const FileDiskCache cache(world.Folder() + "/cache");
    const auto now = std::filesystem::file_time_type::clock::now();
    const auto keep = [&](const std::string& key, int hours) {
        cache.Keep(key, {"mark", std::string(95, 'x')});
        // Sets the file's age by its time of writing, which is what Trim goes by.
        std::filesystem::last_write_time(cache.Folder() + "/" + key, now - std::chrono::hours(hours));
    };
    keep("week", 7 * 24 + 1), keep("day", 24), keep("hour", 1), keep("fresh", 0);
    // The size limit is far above the four small files, so just the age counts: week is one hour
    // over the seven days.
    cache.Trim(std::chrono::days(7), 1000);
    EXPECT_FALSE(cache.Find("week"));
    EXPECT_TRUE(cache.Find("day"));
    // Each file has 95 bytes and a short mark, so three of them exceed 250 and two fit. The oldest
    // one left, day, has to go.
    cache.Trim(std::chrono::days(7), 250);
    EXPECT_FALSE(cache.Find("day"));
    EXPECT_EQ(cache.Find("hour")->Mark, "mark");
    EXPECT_EQ(cache.Find("fresh")->Bytes.size(), 95u);
    // A mark with a carriage return isn't kept, and the file stored before under this key isn't
    // found any more either.
    cache.Keep("fresh", {"mark\r", ""});
    EXPECT_FALSE(cache.Find("fresh")) << "it would end the request's header";
}

}  // namespace

}  // namespace Halvexkit
