#include <benchmark/benchmark.h>

#include "app/GameFolders.h"
#include "battle/LocalPlayerSystem.h"
#include "core/systems/SystemController.h"
#include "engine/app/Start.h"
#include "engine/app/World.h"
#include "engine/assets/SceneLoad.h"
#include "engine/scene/Objects.h"
#include "support/Allocations.h"
#include "ui/PositionNotifier.h"
#include "ui/ViewSystem.h"

namespace Ashvane::Engine {
namespace {

// Whole frames of a shipped scene without a window. Once nothing moves any more, a frame must not allocate memory.
void QuietFrame(benchmark::State& state, const char* scene) {
    World world("content", GameFolders());
    const SceneLoad load = LoadScene(scene);
    world.Frames(200);
    if (!load.Done()) return state.SkipWithError("the scene doesn't load");
    int objects = 0;
    for (SceneObject* root : load.Result()->Roots()) root->ForEach([&](SceneObject&) { objects++; });
    state.counters["objects"] = objects;
    const long before = Allocations();
    for (auto _ : state) world.Frame();
    state.counters["allocations"] =
        benchmark::Counter(double(Allocations() - before), benchmark::Counter::kAvgIterations);
}
BENCHMARK_CAPTURE(QuietFrame, Room, "Room_Garden")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(QuietFrame, Agents, "Sample_Agents")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(QuietFrame, Crowd, "Sample_Crowd")->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(QuietFrame, ShowRoom, "ShowRoom")->Unit(benchmark::kMicrosecond);

// The battle screen with an idle hero, and this many interactive objects outside of the view. Aim: 0.1 ms with 30. Only
// the client kit allocates memory, when it saves or looks for a network.
void BattleScreen(benchmark::State& state) {
    World world("content", GameFolders());
    OpenScenes("");
    for (int i = 0; i < 500 && SystemController::ViewSystem->NowPanel() == nullptr; i++) world.Frame();
    SystemController::LocalPlayerSystem->SetNowRole(1, {}, false);
    SystemController::ViewSystem->Show(ViewFactory::ViewId::GameMain);
    world.Frames(50);
    for (int i = 0; i < int(state.range(0)); i++) {
        SceneObject& thing = CreateObject("Thing");
        thing.GetTransform().SetPosition(AngleAxis(float(i) * 12, {0, 1, 0}) * Vector3{0, 0, 60});
        thing.Add<PositionNotifier>().SetData(NotifyObjectType::Monster, thing.GetTransform());
    }
    world.Frames(200);
    const long before = Allocations();
    for (auto _ : state) world.Frame();
    state.counters["allocations"] =
        benchmark::Counter(double(Allocations() - before), benchmark::Counter::kAvgIterations);
}
BENCHMARK(BattleScreen)->Arg(0)->Arg(30)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Ashvane::Engine
