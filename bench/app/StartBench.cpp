#include <benchmark/benchmark.h>

#include "abilities/AbilityCatalogue.h"
#include "app/GameFolders.h"
#include "core/systems/SystemController.h"
#include "engine/app/Start.h"
#include "engine/app/World.h"

namespace Ashvane {
namespace {

// The time from the start of a world until `isThere` is true, with the shipped content. Run it from the project's root.
void StartUntil(benchmark::State& state, bool (*isThere)()) {
    for (auto _ : state) {
        Engine::World world("content", GameFolders());
        Engine::OpenScenes("FirstScene");
        int frames = 0;
        do {
            world.Frame();
        } while (!isThere() && ++frames < 1000);
        if (!isThere()) state.SkipWithError("it doesn't start");
    }
}
BENCHMARK_CAPTURE(StartUntil, AllSystemsFinished, &SystemController::Started)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(StartUntil, AbilitiesAreThere, [] {
    return AbilityCatalogue::TryGet(11101) != nullptr;
})->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace Ashvane
