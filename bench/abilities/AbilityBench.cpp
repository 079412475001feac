#include <benchmark/benchmark.h>

#include "abilities/AbilityAsset.h"
#include "abilities/AbilityCatalogue.h"
#include "abilities/AbilityDescriptor.h"
#include "abilities/AbilityDirector.h"
#include "app/GameFolders.h"
#include "core/systems/SystemController.h"
#include "core/time/MonoManager.h"
#include "engine/app/World.h"
#include "engine/scene/Objects.h"
#include "support/Allocations.h"

namespace Ashvane {
namespace {

// The shipped abilities with simple owners, so that the figures don't include the cost of actors.
struct Stage {
    Stage() {
        Engine::CreateObject("Game").Add<MonoManager>();
        SystemController::ScheduleAllSystem();
        AbilityCatalogue::Preload();
        while (!SystemController::Started() || AbilityCatalogue::IsLoading()) World.Frame();
    }
    Engine::World World{"content", GameFolders()};
};

struct Owner : Engine::Tracked {
    AbilityDirector Abilities{*this};

    AbilityHandler Acquire(int id, float seconds = 0) {
        const AbilityHandler ability = Abilities.CreateHandler({.ID = id}, nullptr);
        for (const char* const name : {"Duration", "Interval"}) ability.SetVariable(name, seconds);
        ability.Acquire();
        return ability;
    }
};

// One frame with this many owners of five abilities each: a skill that is being prepared, two buffs, a wish with a
// timer and one that changes other abilities. Frames are so short that hardly any timer fires. Without owners, the
// result is the cost of the frame itself.
void FrameOfRunningAbilities(benchmark::State& state) {
    Stage stage;
    std::vector<std::unique_ptr<Owner>> owners;
    for (int i = 0; i < state.range(0); i++) {
        Owner& owner = *owners.emplace_back(std::make_unique<Owner>());
        for (const int id : {51801, 51002, 40001, 43002}) owner.Acquire(id, 1000);
        owner.Acquire(11101).BeginSkill();
    }
    for (auto _ : state) stage.World.Frame(1e-7f);
}
BENCHMARK(FrameOfRunningAbilities)->Arg(0)->Arg(40)->Unit(benchmark::kMicrosecond);

void GrantAndEndAWarmAbility(benchmark::State& state) {
    Stage stage;
    Owner owner;
    for (int i = 0; i < 100; i++) owner.Acquire(51002).Deprive();
    const long before = Allocations();
    for (auto _ : state) owner.Acquire(51002).Deprive();
    state.counters["allocations"] = double(Allocations() - before) / double(state.iterations());
}
BENCHMARK(GrantAndEndAWarmAbility)->Unit(benchmark::kNanosecond);

}  // namespace
}  // namespace Ashvane
