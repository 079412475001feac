/*
 * Measures three small costs that occur often: reading through a Ref, raising an event with ten
 * listeners and making an Error. Monster serves both as the target of the references and as the
 * listener.
 */
#include "engine/base/Ref.h"

#include <benchmark/benchmark.h>

#include <memory>
#include <vector>

#include "engine/base/Error.h"
#include "engine/base/Event.h"

namespace Ashvane::Engine {

namespace {

class Monster : public Tracked {
public:
    void Hear(int word) { Heard += word; }
    int Heard = 0;
};

// The cost of each access through a reference. Aim: 2 ns at most.
void ResolveARef(benchmark::State& state) {
    std::vector<std::unique_ptr<Monster>> monsters(64);
    std::vector<Ref<Monster>> refs;
    for (auto& monster : monsters) {
        monster = std::make_unique<Monster>();
        refs.emplace_back(monster.get());
    }
    for (auto _ : state) {
        for (const Ref<Monster>& ref : refs) benchmark::DoNotOptimize(ref->Heard);
    }
    // One iteration reads all 64 references, so the aim of 2 ns means 128 ns for an iteration.
    state.SetItemsProcessed(state.iterations() * std::int64_t(refs.size()));
}
BENCHMARK(ResolveARef);

void RaiseAnEventToTen(benchmark::State& state) {
    // Has its full size from the start: the event is bound to these very objects, so they must not
    // move.
    std::vector<Monster> monsters(10);
    Event<int> event;
    for (Monster& monster : monsters) event.Add(Bind<&Monster::Hear>(monster));
    for (auto _ : state) event.Raise(1);
}
BENCHMARK(RaiseAnEventToTen);

void MakeAnError(benchmark::State& state) {
    for (auto _ : state) benchmark::DoNotOptimize(Error("gone"));
}
BENCHMARK(MakeAnError);

}  // namespace

}  // namespace Ashvane::Engine
