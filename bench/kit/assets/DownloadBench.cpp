/*
 * Measures the download of five files of 20 MB through the real DownloadManager and the frame
 * loop, with a server inside the process. FastServer answers each request on a thread of its own,
 * while the benchmark runs the loop frame by frame until all downloads are finished. FrameWatch
 * stands in for the devices of the loop and times the frames. The same function runs twice, as one
 * run can report only one time: the longest frame or the whole duration.
 */
#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/app/Loop.h"
#include "engine/app/World.h"
#include "engine/loop/Time.h"
#include "engine/net/HttpExchange.h"
#include "engine/net/HttpTransport.h"
#include "engine/net/NoTransport.h"
#include "kit/assets/downloads/DownloadManager.h"
#include "kit/assets/files/AssetUtils.h"
#include "kit/assets/versions/VersionManager.h"

namespace Halvexkit::Asset {
namespace {

using Clock = std::chrono::steady_clock;

double SecondsSince(Clock::time_point begin) { return std::chrono::duration<double>(Clock::now() - begin).count(); }

// A fast server that sends the same file for every name.
class FastServer : public Engine::HttpTransport {
public:
    explicit FastServer(std::string file) : m_File(std::move(file)) {}

    void Start(std::shared_ptr<Engine::HttpExchange> exchange) override {
        // The thread holds its own share of the exchange, which thus lives until the answer is
        // complete, even if the caller lets go of it.
        m_Threads.emplace_back([this, exchange] { Answer(*exchange); });
    }

private:
    void Answer(Engine::HttpExchange& exchange) const {
        constexpr std::size_t Packet = 16384;
        exchange.Begin();
        exchange.ReceiveHead(200, {{"Content-Length", std::to_string(m_File.size())}});
        // Any method but GET gets only the head with the length. A file of 20,000,000 bytes takes
        // 1221 packets, the last of 11,520 bytes, and the pauses between them add up to at least
        // 61 ms.
        for (std::size_t sent = 0; exchange.Request.Method == "GET" && sent < m_File.size(); sent += Packet) {
            // A refused packet ends the answer at once, without the call of End.
            if (!exchange.ReceiveBody(std::string_view(m_File).substr(sent, Packet))) return;
            std::this_thread::sleep_for(std::chrono::microseconds(50));
        }
        exchange.End(Engine::HttpState::Finished);
    }

    const std::string m_File;
    // Declared after the file, so it is destroyed first: the threads are joined while the text
    // they send still exists.
    std::vector<std::jthread> m_Threads;
};

// Measures the duration of each frame, without the wait for the next one.
class FrameWatch : public Engine::Devices {
public:
    void ReadInput() override { m_Begin = Clock::now(); }
    // Takes the time since ReadInput of the same frame, so the two have to be called in this
    // order.
    void Draw() override { Longest = std::max(Longest, SecondsSince(m_Begin)); }
    double Longest = 0;

private:
    Clock::time_point m_Begin;
};

// Downloads, checks and moves 100 MB at 60 frames per second. Reports the longest frame (aim: 5 ms at most) or the
// whole time (aim: 1 s at most).
void Download(benchmark::State& state, bool showsLongestFrame) {
    constexpr int Files = 5;
    // All files have the same content, so one digest fits each of them.
    const std::string file(20'000'000, 'x'), digest = AssetUtils::FormatMD5(AssetUtils::CreateMD5(file));
    FastServer server(file);
    // Both transports are declared before the world and therefore outlive it.
    Engine::NoTransport nothing;
    Engine::World world("content", {});
    Engine::HttpTransport::Use(server);
    Engine::Time::SetTargetFrameRate(60);
    auto group = std::make_shared<VersionItemInfo>();
    // The names 0.ab to 4.ab are those that the loop below asks for.
    for (int i = 0; i < Files; i++) group->Add(std::to_string(i) + ".ab", {});
    auto document = std::make_shared<VersionInfo>();
    document->Add("Base", group);
    VersionManager::Instance().SetRemoteVersion(document);
    Engine::Loop& loop = Engine::PerWorld<Engine::Loop>();
    for (auto _ : state) {
        std::vector<DownloadManager::Info> downloads;
        for (const auto& [name, bundle] : group->AssetBundles) {
            downloads.push_back(DownloadManager::Instance().DownloadInSeconds(name, digest, {}));
        }
        FrameWatch watch;
        loop.Use(&watch);
        const Clock::time_point begin = Clock::now();
        while (!std::ranges::all_of(downloads, [](const auto& info) { return info->isFinished; })) {
            // Runs a single frame, so that the end of the downloads is noticed after each one.
            loop.Run(1);
        }
        // Taken before the results are checked, so that only the downloads count.
        state.SetIterationTime(showsLongestFrame ? watch.Longest : SecondsSince(begin));
        // The watch ends with this iteration, so the loop must not keep its address.
        loop.Use(nullptr);
        for (const auto& info : downloads) {
            // A failed download could end early and would look like a good time, so the run is
            // marked as an error instead.
            if (info->result != DownloadResult::Success) state.SkipWithError("a download has failed");
        }
    }
    // The server is destroyed when the function returns, so it must no longer be the transport in
    // use.
    Engine::HttpTransport::Use(nothing);
}
// The number of iterations is fixed: with the few milliseconds of a frame as the time, the library
// would otherwise repeat the whole download many times to reach its minimum.
BENCHMARK_CAPTURE(Download, LongestFrame, true)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Download, Whole, false)->UseManualTime()->Iterations(5)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace Halvexkit::Asset
