/*
 * Measures DamageSystem::ApplyDamage between one maker and one taker, which do no more than add up
 * the damage they are told of. As both accept every request, each iteration goes the whole way of
 * a successful hit.
 */
#include <benchmark/benchmark.h>

#include "combat/DamageSystem.h"
#include "core/systems/SystemController.h"
#include "engine/app/World.h"

namespace Ashvane {
namespace {

struct Striker : Engine::Tracked, IDamageMaker {
    int Layer() const override { return 0; }
    bool CanMakeDamage() const override { return true; }
    void MadeDamage(const DamageResult& result) override { Dealt += result.Damage; }
    float Dealt = 0;
};

struct Dummy : Engine::Tracked, IDamageTaker {
    int Layer() const override { return 0; }
    Engine::Vector3 Position() const override { return {}; }
    float Radius() const override { return 0.5f; }
    Tables::BodyMaterial Material() const override { return Tables::BodyMaterial::None; }
    Engine::Vector3 HitPosition() const override { return {}; }
    bool CanTakeDamage(DamageResult&) override { return true; }
    void TakeDamage(DamageResult& result) override { Suffered += result.Damage; }
    float Suffered = 0;
};

// The cost of one hit, without effects and sounds.
void Hit(benchmark::State& state) {
    // DamageSystem is the only system added here. The world comes first, so that it outlives both
    // tracked objects.
    Engine::World world({}, {&SystemController::Add<DamageSystem>});
    Striker striker;
    Dummy dummy;
    const DamageInfo info{.Damage = 1};
    for (auto _ : state) DamageSystem::ApplyDamage(striker, dummy, info);
    // Uses the sum after the loop, so that the compiler can't drop the additions as unused.
    benchmark::DoNotOptimize(dummy.Suffered);
}
BENCHMARK(Hit);

}  // namespace
}  // namespace Ashvane
