#include <benchmark/benchmark.h>

#include "core/time/MonoManager.h"
#include "engine/app/World.h"
#include "engine/scene/Objects.h"

namespace Ashvane {
namespace {

struct Caller : Engine::Tracked {
    int Calls = 0;
    void Call() { Calls++; }
};

// One frame with this many callbacks. Without any, the result is the cost of the frame itself.
void Frame(benchmark::State& state) {
    Engine::World world;
    auto& manager = Engine::CreateObject("Game").Add<MonoManager>();
    std::vector<Caller> callers(state.range(0));
    for (Caller& caller : callers) manager.RegisterUpdate(Engine::Bind<&Caller::Call>(caller));
    for (auto _ : state) world.Frame(0.001f);
}
BENCHMARK(Frame)->Arg(0)->Arg(10000)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Ashvane
