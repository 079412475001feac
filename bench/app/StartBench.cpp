#include <benchmark/benchmark.h>

#include "app/GameFolders.h"
#include "core/systems/SystemController.h"
#include "engine/app/Start.h"
#include "engine/app/World.h"

namespace Ashvane {
namespace {

// From nothing until every system has started, with the shipped content; run it at the root of the project.
void StartUntilAllSystemsFinished(benchmark::State& state) {
    for (auto _ : state) {
        Engine::World world("content", GameFolders());
        Engine::OpenScenes("FirstScene");
        int frames = 0;
        do {
            world.Frame();
        } while (!SystemController::Started() && ++frames < 1000);
        if (!SystemController::Started()) state.SkipWithError("the systems don't start");
    }
}
BENCHMARK(StartUntilAllSystemsFinished)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace Ashvane
