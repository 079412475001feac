/*
 * Measures one round of taking something from a pool and giving it back, for objects, lists and
 * arrays. Each benchmark has its own WorldState, which must exist before the pool is used.
 */
#include <benchmark/benchmark.h>

#include <array>

#include "core/pools/ArrayPool.h"
#include "core/pools/ListPool.h"
#include "core/pools/ObjectPool.h"

namespace Ashvane {
namespace {

struct Thing : Engine::Tracked {
    std::array<int, 8> Fields{};
};

void GetAndRelease(benchmark::State& state) {  // range(0): number of free items in the pool
    const Engine::WorldState world;
    std::vector<Thing*> things;
    // Takes all items before the first is released. Releasing each at once would let the pool hand
    // out the same item again, and it wouldn't grow to range(0) free ones.
    for (int i = 0; i < state.range(0); i++) things.push_back(&ObjectPool<Thing>::Get());
    for (Thing* thing : things) ObjectPool<Thing>::Release(thing);
    for (auto _ : state) {
        Thing& thing = ObjectPool<Thing>::Get();
        benchmark::DoNotOptimize(thing);
        ObjectPool<Thing>::Release(&thing);
    }
}
BENCHMARK(GetAndRelease)->Arg(1)->Arg(1000)->Arg(100000);

void List(benchmark::State& state) {
    const Engine::WorldState world;
    // Gives the pool a list with room for 100 numbers, so that the first Get already finds one.
    ListPool<int>::Release(std::vector<int>(100));
    for (auto _ : state) {
        std::vector<int> list = ListPool<int>::Get();
        benchmark::DoNotOptimize(list.data());
        ListPool<int>::Release(std::move(list));
    }
}
BENCHMARK(List);

void ArrayOfEight(benchmark::State& state) {
    const Engine::WorldState world;
    for (auto _ : state) {
        std::vector<int> array = ArrayPool<int>::Get(8);
        benchmark::DoNotOptimize(array.data());
        ArrayPool<int>::Release(std::move(array));
    }
}
BENCHMARK(ArrayOfEight);

}  // namespace
}  // namespace Ashvane
