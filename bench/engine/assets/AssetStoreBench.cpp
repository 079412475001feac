/*
 * Measures how long it takes to get a template again that nothing holds any more. A template with
 * twenty children and a catalogue naming it are written to a temporary folder, which is removed at
 * the end. Each iteration then holds the asset, releases it at once and runs the work posted to
 * the main thread.
 */
#include "engine/assets/AssetStore.h"

#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/assets/AssetKinds.h"
#include "engine/base/PerWorld.h"
#include "engine/files/Files.h"
#include "engine/loop/MainThread.h"

namespace Ashvane::Engine {
namespace {

// An effect is released when it has been shown, and soon loaded again.
void LoadAReleasedTemplateAgain(benchmark::State& state) {
    const WorldState world;
    AddAssetKinds();
    const std::string folder = std::filesystem::temp_directory_path() / "ashvane_assets_bench";
    std::string children;
    for (int i = 0; i < 20; i++)
        children += std::string(i > 0 ? "," : "") + R"({"name": "Spark", "position": [0, 1, 0]})";
    static_cast<void>(Files::Write(folder + "/Effect.json", R"({"name": "Effect", "children": [)" + children + "]}"));
    static_cast<void>(Files::Write(folder + "/catalogue.json",
                                   R"([{"address": "Effect", "kind": "template", "file": "Effect.json"}])"));
    Faults faults;
    AssetStore& store = PerWorld<AssetStore>();
    store.AddCatalogue(Catalogue::Read(folder, faults));
    for (auto _ : state) {
        store.Release(*store.Hold("Effect"));
        // Runs within the measured time, so work that is posted during an iteration is counted and
        // does not pile up.
        MainThread::RunPosted();
    }
    std::filesystem::remove_all(folder);
}
BENCHMARK(LoadAReleasedTemplateAgain)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Ashvane::Engine
