#include <benchmark/benchmark.h>

#include <filesystem>
#include <string>

#include "engine/base/PerWorld.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"

namespace Ashvane::Engine {
namespace {

// The game sets several in one frame, so one may cost no more than some microseconds. Range: bytes of the value.
void SetASetting(benchmark::State& state) {
    const WorldState world;
    const std::string folder = std::filesystem::temp_directory_path() / "ashvane_settings_bench";
    Files::SetFolder(Files::Folder::Persistent, folder);
    std::string value(std::size_t(state.range(0)), 'x');
    for (auto _ : state) {
        value[0] = value[0] == 'x' ? 'y' : 'x';
        Settings::SetText("Profile", value);
    }
    std::filesystem::remove_all(folder);
}
BENCHMARK(SetASetting)->Arg(10)->Arg(20'000)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Ashvane::Engine
