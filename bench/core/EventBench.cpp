/*
 * Measures the event lists: raising an event to eight listeners, and adding and removing a ninth
 * one.
 */
#include <benchmark/benchmark.h>

#include "core/events/EventDispatcher.h"

namespace Ashvane {
namespace {

struct Measured {
    float Percent = 0;
};

struct Hearer : Engine::Tracked {
    float Sum = 0;
    void Hear(const Measured& event) { Sum += event.Percent; }
};

void RaiseToEight(benchmark::State& state) {
    const Engine::WorldState world;
    using Bus = EventDispatcher<Measured>;
    // The listeners are bound to the elements themselves, so the vector has its full size from the
    // start and must not grow.
    std::vector<Hearer> hearers(8);
    for (Hearer& hearer : hearers) Bus::AddListener(Engine::Bind<&Hearer::Hear>(hearer));
    for (auto _ : state) Bus::Invoke({.Percent = 0.5f});
    benchmark::DoNotOptimize(hearers[0].Sum);
}
BENCHMARK(RaiseToEight);

void AddAndRemoveAmongEight(benchmark::State& state) {
    const Engine::WorldState world;
    NiceDelegate<const Measured&> list;
    std::vector<Hearer> hearers(9);
    for (int i = 0; i < 8; i++) list += Engine::Bind<&Hearer::Hear>(hearers[i]);
    for (auto _ : state) {
        list += Engine::Bind<&Hearer::Hear>(hearers[8]);
        list -= Engine::Bind<&Hearer::Hear>(hearers[8]);
        // Cleans up after the removal in every iteration, so that left-over entries can't pile up
        // and slow down the later ones.
        list.RemoveObsolete();
    }
}
BENCHMARK(AddAndRemoveAmongEight);

}  // namespace
}  // namespace Ashvane
