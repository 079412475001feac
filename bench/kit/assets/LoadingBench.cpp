/*
 * Times a repeated `LoadResource` for one text asset out of a bundle of 1000, which the benchmark
 * writes to disk itself. Each asset is requested once before the timed loop, so the loop measures
 * a request for something already asked for, not the reading of the bundle.
 */
#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "engine/app/World.h"
#include "engine/assets/DataAssets.h"
#include "engine/files/Files.h"
#include "kit/assets/loading/ResourcesManager.h"
#include "support/PackBundle.h"

namespace Halvexkit::Asset {
namespace {

// Asking again for a loaded asset. Callers may do so in every frame. Aim: 1 us at most.
void FindWhatIsRemembered(benchmark::State& state) {
    const Engine::World world;
    std::vector<Engine::PackedFile> words;
    for (int i = 0; i < 1000; i++) words.push_back({fmt::format("Word{}", i), ".txt", "text", "x"});
    const std::string path = Engine::Files::Path(Engine::Files::Folder::Persistent, "DownLoad/android/ui/words.ab");
    if (!Engine::Files::Write(path, Engine::PackBundle("ui/words.ab", words)).Good)
        return state.SkipWithError("the disk refuses");
    ResourcesManager& resources = ResourcesManager::Instance();
    for (const Engine::PackedFile& word : words) resources.LoadResource<Engine::TextAsset>("UI/Words/" + word.Name);
    // The result is used nowhere else, so `DoNotOptimize` keeps the compiler from dropping it.
    for (auto _ : state) benchmark::DoNotOptimize(resources.LoadResource<Engine::TextAsset>("UI/Words/Word500"));
}
BENCHMARK(FindWhatIsRemembered);

}  // namespace
}  // namespace Halvexkit::Asset
