#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <string>

#include "engine/base/PerWorld.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"

namespace Ashvane::Engine {
namespace {

// The game sets several settings in one frame, so each may take only a few microseconds. range(0): bytes of the value.
// "longest" is the slowest call in milliseconds; no call may wait for the file to be written.
void SetASetting(benchmark::State& state) {
    const WorldState world;
    const std::string folder = std::filesystem::temp_directory_path() / "ashvane_settings_bench";
    Files::SetFolder(Files::Folder::Persistent, folder);
    std::string value(std::size_t(state.range(0)), 'x');
    using Clock = std::chrono::steady_clock;
    Clock::duration longest{};
    for (auto _ : state) {
        value[0] = value[0] == 'x' ? 'y' : 'x';
        const Clock::time_point before = Clock::now();
        Settings::SetText("Profile", value);
        longest = std::max(longest, Clock::now() - before);
    }
    state.counters["longest"] = std::chrono::duration<double, std::milli>(longest).count();
    Settings::Flush();  // another thread may still rewrite the file
    std::filesystem::remove_all(folder);
}
BENCHMARK(SetASetting)->Arg(10)->Arg(20'000)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Ashvane::Engine
