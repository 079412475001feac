/*
 * Measures the running costs of a scene: a frame of ten thousand components, copying a tree of
 * twenty objects and resuming a thousand routines. Walker is the component in all three and does
 * next to nothing, so that the engine's own work is what counts. Each benchmark makes its own
 * world and fills it before the loop. The starts run outside the measured time where they are run
 * at all.
 */
#include <benchmark/benchmark.h>

#include "engine/data/Kinds.h"
#include "engine/loop/Clocks.h"
#include "engine/scene/DescribeScene.h"
#include "engine/scene/Destruction.h"
#include "engine/scene/Objects.h"
#include "engine/scene/Passes.h"
#include "engine/scene/References.h"
#include "engine/scene/StartRoutine.h"

namespace Ashvane::Engine {

class Walker : public Component {
public:
    Ref<Transform> Goal;
    float Speed = 1;
    int Steps = 0;

protected:
    void OnFrame() override { Steps++; }
};

}  // namespace Ashvane::Engine

// Steps is a mere counter of frames and is no part of the described data.
DESCRIBE(Ashvane::Engine::Walker, (), Goal, Speed);

namespace Ashvane::Engine {
namespace {

void TenThousandObjectsStep(benchmark::State& state) {
    WorldState world;
    for (int i = 0; i < 10'000; i++) CreateObject("Walker").Add<Walker>();
    Passes& passes = PerWorld<Passes>();
    passes.RunStarts();
    for (auto _ : state) passes.RunFrame();
    PerWorld<Scenes>().EndAll();
}
BENCHMARK(TenThousandObjectsStep)->Unit(benchmark::kMicrosecond);

void InstantiateTwentyNodes(benchmark::State& state) {
    WorldState world;
    Kinds<Component>::Add<Transform>("Transform");
    Kinds<Component>::Add<Walker>("Walker");
    // Made directly and not by CreateObject, so it serves as the template and stays when the
    // copies in the scene are ended.
    SceneObject original("Root");
    original.Add<Walker>();
    for (int i = 1; i < 20; i++) {
        SceneObject& child = original.AddChild(std::make_unique<SceneObject>("Child"));
        // Refers from each child back to the root, so the tree has references within itself, as a
        // real template may.
        child.Add<Walker>().Goal = &original.GetTransform();
    }
    constexpr int Batch = 100;
    for (auto _ : state) {
        // Pausing the clock has a cost of its own, which a batch of 100 spreads thinly.
        for (int i = 0; i < Batch; i++) AddToScene(Copy(original));
        state.PauseTiming();
        PerWorld<Passes>().RunStarts();
        // Removes the copies after each batch, so that the scene does not grow from one iteration
        // to the next.
        PerWorld<Scenes>().EndAll();
        PerWorld<Destruction>().RunMarked();
        state.ResumeTiming();
    }
    // Turns the time of an iteration into that of one copy: 500 us for a batch are shown as 5 us.
    state.counters["each"] =
        benchmark::Counter(Batch, benchmark::Counter::kIsIterationInvariantRate | benchmark::Counter::kInvert);
}
BENCHMARK(InstantiateTwentyNodes)->Unit(benchmark::kMicrosecond);

void ResumeARoutine(benchmark::State& state) {
    WorldState world;
    constexpr int Count = 1000;
    Walker& host = CreateObject("Host").Add<Walker>();
    for (int i = 0; i < Count; i++) {
        // The lambda is gone as soon as it has been called, but the routine lives on. This works
        // because it captures nothing that the routine could still need.
        StartRoutine(host, []() -> Routine {
            for (;;) co_yield Wait::Frame();
        }());
    }
    for (auto _ : state) {
        // Each routine waits for one frame at a time, so every iteration advances the clock and
        // then lets the routines go on.
        PerWorld<Clocks>().Advance(0.02f);
        PerWorld<Routines>().AfterFrame();
    }
    state.counters["each"] =
        benchmark::Counter(Count, benchmark::Counter::kIsIterationInvariantRate | benchmark::Counter::kInvert);
    PerWorld<Scenes>().EndAll();
}
BENCHMARK(ResumeARoutine)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Ashvane::Engine
