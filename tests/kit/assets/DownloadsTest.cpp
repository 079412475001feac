#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <span>

#include "kit/assets/DeliveryWorld.h"
#include "kit/assets/downloads/DownloadManager.h"
#include "kit/runtime/events/EventManager.h"
#include "support/Reports.h"

namespace Halvexkit::Asset {
namespace {

using testing::ElementsAre;

class DownloadsTest : public testing::Test {
protected:
    DownloadsTest() {
        Offer({{"fx/fire.ab", Body}});
        Device.Server.Sent.clear();
    }
    void Offer(const DeliveryWorld::Bundles& bundles) {
        Device.Publish(bundles);
        VersionManager::Instance().EndProtect();
        VersionManager::Instance().LoadVersionFile({});
        Device.RunUntil([] { return VersionManager::Instance().IsVersionInfoValid(); });
    }
    static std::string DigestOf(const std::string& bytes) {
        return AssetUtils::FormatMD5(AssetUtils::CreateMD5(bytes));
    }
    DownloadResult Fetch(const std::string& name, const std::string& digest) {
        const auto info = DownloadManager::Instance().DownloadInSeconds(
            name, digest, Engine::BindClosure(Device, [&](const DownloadInfo&) { ++Answers; }));
        EXPECT_TRUE(Device.RunUntil([&] { return info->isFinished; })) << name;
        return info->result;
    }
    // The partial file of an earlier download.
    static void Keep(const std::string& part) {
        DeliveryWorld::Write(Engine::Files::Folder::Persistent, "DownLoad/android/fx/fire.ab.temp", part);
    }
    static std::optional<std::string> Kept() {
        return Engine::Files::Read(FilePathTools::GetBundleLoadPath("fx/fire.ab") + ".temp");
    }
    std::vector<std::string> Ranges() const {
        std::vector<std::string> ranges;
        for (const auto& request : Device.Server.Sent) {
            for (const auto& [header, value] : request.Headers) {
                if (header == "Range") ranges.push_back(value);
            }
        }
        return ranges;
    }

    const std::string Body = std::string(30000, 'x') + "end";
    DeliveryWorld Device;
    int Answers = 0;
};

TEST_F(DownloadsTest, ACutDownloadGoesOnWhereItStopped) {
    int cuts = 2;
    Device.Disturb = [&](const Engine::HttpRequest& request) -> std::optional<Engine::HttpReply> {
        if (request.Method == "HEAD" || cuts-- <= 0) return std::nullopt;
        // The connection breaks after 10000 bytes.
        return Engine::HttpReply{206, std::string(10000, 'x'), {{"Content-Range", "bytes 0-30002/30003"}}};
    };
    // The download ends short of the announced size, so its digest is wrong and it starts again.
    EXPECT_EQ(Fetch("fx/fire.ab", " " + DigestOf(Body) + "\n"), DownloadResult::Success);
    EXPECT_EQ(Device.Downloaded("fx/fire.ab"), Body);
    EXPECT_EQ(Answers, 1);

    Keep(Body.substr(0, 12345));
    Device.Server.Sent.clear();
    EXPECT_EQ(Fetch("fx/fire.ab", DigestOf(Body)), DownloadResult::Success);
    EXPECT_THAT(Ranges(), ElementsAre("bytes=12345-30003"));
    EXPECT_EQ(Device.Downloaded("fx/fire.ab"), Body);
}

TEST_F(DownloadsTest, AWrongPartialFileIsDropped) {
    // A complete partial file, one that is too long, and one of another file.
    for (const std::string& partial : {Body, Body + "more", std::string("other")}) {
        Keep(partial);
        EXPECT_EQ(Fetch("fx/fire.ab", DigestOf(Body)), DownloadResult::Success) << partial.size();
        EXPECT_EQ(Device.Downloaded("fx/fire.ab"), Body);
    }
}

TEST_F(DownloadsTest, AServerThatIgnoresRangesIsHeardFromTheBeginning) {
    Keep(Body.substr(0, 99));
    Device.Disturb = [&](const Engine::HttpRequest& request) -> std::optional<Engine::HttpReply> {
        if (request.Method == "HEAD") return std::nullopt;
        return Engine::HttpReply{200, Body};
    };
    EXPECT_EQ(Fetch("fx/fire.ab", DigestOf(Body)), DownloadResult::Success);
    EXPECT_EQ(Device.Downloaded("fx/fire.ab"), Body);
    EXPECT_EQ(Ranges().size(), 1) << "at once";
    EXPECT_EQ(Kept(), std::nullopt);
}

TEST_F(DownloadsTest, NothingRemainsOfAWholeFileDuringWhichTheAppWasClosed) {
    const std::string rest = "DownLoad/android/fx/fire.ab.temp.new";
    DeliveryWorld::Write(Engine::Files::Folder::Persistent, rest, Body.substr(0, 99));
    EXPECT_EQ(Fetch("fx/fire.ab", DigestOf(Body)), DownloadResult::Success);
    EXPECT_EQ(Engine::Files::Read(Engine::Files::Path(Engine::Files::Folder::Persistent, rest)), std::nullopt);
}

TEST_F(DownloadsTest, OnlyTheRestOfTheFileContinuesIt) {
    const std::string part = Body.substr(0, 20000), page = "<html>Welcome to our hotel</html>";
    const Engine::HttpReply wrong[] = {
        {200, page, {{"Content-Length", std::to_string(page.size())}}},  // the login page of a network
        {206, "x", {{"Content-Range", "bytes 20000-20000/20001"}}},      // of a file of another length
        {206, Body, {{"Content-Range", "bytes 0-30002/30003"}}},        {206, Body.substr(20000)}, {503, page},
    };
    for (const Engine::HttpReply& reply : wrong) {
        Keep(part);
        Device.Server.Sent.clear();
        Device.Disturb = [&](const Engine::HttpRequest& request) -> std::optional<Engine::HttpReply> {
            // A login page answers both kinds of requests.
            if (request.Method == "HEAD" && reply.Status != 200) return std::nullopt;
            return reply;
        };
        EXPECT_NE(Fetch("fx/fire.ab", DigestOf(Body)), DownloadResult::Success);
        EXPECT_EQ(Kept(), part) << reply.Status;
        Device.Disturb = nullptr;
        EXPECT_EQ(Fetch("fx/fire.ab", DigestOf(Body)), DownloadResult::Success);
        EXPECT_EQ(Ranges().back(), "bytes=20000-30003");
        EXPECT_EQ(Device.Downloaded("fx/fire.ab"), Body);
    }
}

TEST_F(DownloadsTest, EveryCallerIsAnsweredOnceAfterFourTries) {
    EXPECT_EQ(Fetch("fx/fire.ab", DigestOf("something else")), DownloadResult::Md5Error);
    EXPECT_EQ(Device.Server.Sent.size(), 8) << "a size and a body each time";
    EXPECT_EQ(Device.Downloaded("fx/fire.ab"), std::nullopt);
    Device.Server.Answer = {};
    EXPECT_EQ(Fetch("fx/fire.ab", DigestOf(Body)), DownloadResult::ServerUnreachable);
    EXPECT_EQ(Fetch("unknown.ab", DigestOf(Body)), DownloadResult::Failed);
    EXPECT_EQ(Answers, 3);
}

TEST_F(DownloadsTest, ThreeSecondsWithoutNetworkFailNoDownload) {
    const auto answer = std::exchange(Device.Server.Answer, {});
    const auto info = DownloadManager::Instance().DownloadInSeconds("fx/fire.ab", DigestOf(Body), {});
    Device.World.Run(3);
    Device.Server.Answer = answer;
    EXPECT_TRUE(Device.RunUntil([&] { return info->isFinished; }));
    EXPECT_EQ(info->result, DownloadResult::Success);
}

TEST_F(DownloadsTest, AListenerThatFailsStopsNothing) {
    Engine::ExpectReport("no window for it");
    Device.Files["files/fx/fire.ab"] = Body;
    const auto info = DownloadManager::Instance().DownloadInSeconds(
        "files", "fx/fire.ab", DigestOf(Body), {},
        Engine::BindClosure(Device, [](std::int64_t, std::int64_t) { throw Engine::Error("no window for it"); }));
    EXPECT_TRUE(Device.RunUntil([&] { return info->isFinished; }));
    EXPECT_EQ(info->result, DownloadResult::Success);
}

TEST_F(DownloadsTest, ADownloadThatIsTriedAgainWaitsForOthersOfTheSameFile) {
    Offer({{"fx/fire.ab", Body}, {"fx/ice.ab", Body}});
    DownloadManager& queue = DownloadManager::Instance();
    queue.SetMaxDownloadsCount(2);
    int refusals = 1;
    Device.Disturb = [&](const Engine::HttpRequest& request) -> std::optional<Engine::HttpReply> {
        if (!request.Url.ends_with("fire.ab") || refusals-- <= 0) return std::nullopt;
        return Engine::HttpReply{503};
    };
    const auto complete = Engine::BindClosure(
        Device, [&](const DownloadInfo& info) { Answers += info.result == DownloadResult::Success; });
    for (const char* const name : {"fx/fire.ab", "fx/ice.ab", "fx/fire.ab"}) {
        queue.DownloadInSeconds(name, DigestOf(Body), complete);
    }
    EXPECT_TRUE(Device.RunUntil([&] { return Answers == 3; }));
}

TEST_F(DownloadsTest, TheEndIsReportedToTheCallerAndThenAsAnEvent) {
    std::vector<std::string> told;
    EventManager::Instance().Subscribe<DownloadFileEvent>(Engine::BindClosure(
        Device, [&](const DownloadFileEvent& event) { told.push_back(event.stage + " " + event.name); }));
    DownloadManager::Instance().DownloadInSeconds(
        "fx/fire.ab", DigestOf(Body),
        Engine::BindClosure(Device, [&](const DownloadInfo&) { told.push_back("caller"); }));
    EXPECT_TRUE(Device.RunUntil([&] { return told.size() == 2; }));
    EXPECT_THAT(told, ElementsAre("caller", "finish fx/fire.ab"));
}

TEST_F(DownloadsTest, NamesCantLeaveTheDownloadFolder) {
    // Names that lead out of the folder, or that collide with files of the kit.
    DeliveryWorld::Bundles bundles;
    for (const char* const name : {"../escape.ab", "/tmp/x.ab", "Version.txt", "./Version.txt", "Version.txt/x.ab",
                                   "a.ab.temp", "a.ab.temp/x.ab", "a.ab.new/x.ab", "a/", "", "c:x"}) {
        bundles[name] = Body;
    }
    Offer(bundles);
    for (const auto& [name, body] : bundles) EXPECT_EQ(Fetch(name, DigestOf(body)), DownloadResult::Failed) << name;
}

TEST_F(DownloadsTest, AbortedDownloadsEnd) {
    Device.Server.Hold = true;
    DownloadManager& queue = DownloadManager::Instance();
    const auto complete = Engine::BindClosure(Device, [&](const DownloadInfo&) { ++Answers; });
    // Aborted before the request is sent, and while it waits.
    for (const auto& [frames, result] :
         {std::pair(1, DownloadResult::ForceAbort), std::pair(3, DownloadResult::ServerUnreachable)}) {
        Answers = 0;
        const auto info = queue.DownloadInSeconds("fx/fire.ab", DigestOf(Body), complete);
        for (int frame = 0; frame < frames; frame++) Device.World.Frame();
        queue.AbortDownloadTask("fx/fire.ab");
        EXPECT_TRUE(Device.RunUntil([&] { return Answers == 1; }));
        EXPECT_EQ(info->result, result);
    }
    queue.DownloadInSeconds("fx/fire.ab", DigestOf(Body), complete);
    Device.World.Frame();
    queue.AbortAllDownloadTask();
    Device.World.Run(0.2f);
    Device.Server.Hold = false;
    EXPECT_EQ(Fetch("fx/fire.ab", DigestOf(Body)), DownloadResult::Success) << "its place is free again";
}

TEST_F(DownloadsTest, ADownloadThatWaitsForItsNextAttemptCanBeAborted) {
    Device.Server.Answer = {};
    DownloadManager& queue = DownloadManager::Instance();
    for (const bool all : {false, true}) {
        const auto info = queue.DownloadInSeconds("fx/fire.ab", DigestOf(Body),
                                                  Engine::BindClosure(Device, [&](const DownloadInfo&) { ++Answers; }));
        EXPECT_TRUE(Device.RunUntil([&] { return info->nextTry > 0; }));
        all ? queue.AbortAllDownloadTask() : queue.AbortDownloadTask("fx/fire.ab");
        Device.World.Frames(2);
        EXPECT_EQ(info->result, DownloadResult::ForceAbort);
        EXPECT_EQ(Answers, all ? 2 : 1);
    }
}

TEST_F(DownloadsTest, ATransferThatIsAbortedEndsAsOne) {
    Device.Disturb = [&](const Engine::HttpRequest& request) -> std::optional<Engine::HttpReply> {
        Device.Server.Hold = request.Method == "HEAD";  // the server answers the size, and then hangs
        return std::nullopt;
    };
    DownloadManager& queue = DownloadManager::Instance();
    for (const bool all : {false, true}) {
        Device.Server.Hold = false;
        Device.Server.Sent.clear();
        const auto info = queue.DownloadInSeconds("fx/fire.ab", DigestOf(Body),
                                                  Engine::BindClosure(Device, [&](const DownloadInfo&) { ++Answers; }));
        EXPECT_TRUE(Device.RunUntil([&] { return Device.Server.Sent.size() == 2; }));
        all ? queue.AbortAllDownloadTask() : queue.AbortDownloadTask("fx/fire.ab");
        Device.World.Run(0.2f);
        EXPECT_EQ(info->result, DownloadResult::ForceAbort);
        EXPECT_EQ(Answers, all ? 2 : 1);
    }
}

TEST_F(DownloadsTest, BundlesOfTheAppAreCopiedInParallel) {
    std::vector<std::string> names{"missing"};
    for (int i = 0; i < 100; i++) {
        names.push_back(fmt::format("many/{}", i));
        DeliveryWorld::Write(Engine::Files::Folder::Streaming, "android/" + names.back() + ".ab", "x");
    }
    int failures = 0, ends = 0;
    DownloadManager::Instance().CopyBundleToDownloadFolder(
        FilePathTools::streamingAssetsPath_Platform(), FilePathTools::persistentDataPath_Platform(), names,
        Engine::BindClosure(Device, [&] { ++ends; }),
        Engine::BindClosure(Device, [&](const Engine::Files::Outcome&) { ++failures; }), false);
    Device.World.Frames(10);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(failures, 1);
    for (const std::string& name : std::span(names).subspan(1)) EXPECT_EQ(Device.Downloaded(name + ".ab"), "x");
}

TEST_F(DownloadsTest, ANameCanCarryItsDigest) {
    const DownloadInfo icons("spring", "shop_icons_12_abc.ab", ActivityResType::Bundle, {});
    EXPECT_EQ(icons.fileName, "shop/icons.ab");
    EXPECT_EQ(icons.fileMd5, "abc");
    EXPECT_EQ(icons.url, "http://127.0.0.1/res/android/bundles/spring/shop_icons_12_abc.ab");
    EXPECT_EQ(DownloadInfo("spring", "x.ab", ActivityResType::Bundle, {}).tempPath, "");
}

}  // namespace
}  // namespace Halvexkit::Asset
