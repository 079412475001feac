/*
 * Measures bullets without the game's content: a frame with a constant number of them, and the
 * emission and end of a single one. Battle sets up a small world with just the systems that
 * bullets need here, simple creatures as makers and takers of damage, and a descriptor made from
 * JSON. Both benchmarks get their bullets from Shoot. One holds them as leases and tops them up
 * with Fill before each frame, the other ends each bullet right after it was made.
 */
#include <benchmark/benchmark.h>

#include "combat/BulletSystem.h"
#include "combat/CombatKinds.h"
#include "combat/DamageSystem.h"
#include "combat/bullets/Bullet.h"
#include "core/CoreKinds.h"
#include "core/helpers/LayerDefine.h"
#include "core/pools/ObjectPool.h"
#include "core/systems/SystemController.h"
#include "core/time/MonoManager.h"
#include "engine/app/World.h"
#include "engine/base/Random.h"
#include "engine/data/Kinds.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CharacterController.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Objects.h"
#include "sounds/AudioSystem.h"
#include "support/Allocations.h"

namespace Ashvane {
namespace {

using Engine::Vector3;

// Accepts every hit without any reaction.
class Creature : public Engine::Component, public IDamageTaker, public IDamageMaker {
public:
    using Requires = Engine::Types<DamageTaker>;

    int Layer() const override { return Object().Layer; }
    Vector3 Position() const override { return GetTransform().Position(); }
    float Radius() const override { return 0.5f; }
    Tables::BodyMaterial Material() const override { return Tables::BodyMaterial::Meat; }
    Vector3 HitPosition() const override { return Position(); }
    // Hits are accepted but change nothing, so no creature dies and the load stays the same
    // however long the benchmark runs.
    bool CanTakeDamage(DamageResult&) override { return true; }
    void TakeDamage(DamageResult&) override {}
    bool CanMakeDamage() const override { return true; }
    void MadeDamage(const DamageResult&) override {}
};

// A hero, 40 monsters and 20 pillars on 30 by 30 metres.
class Battle {
public:
    Battle() {
        // The layers get their names before the first object is put on one through LayerDefine.
        Engine::SetLayers({"Default", "UI", "Player", "Monster", "Interactor", "Pillar", "Bullet", "Ground"});
        Engine::CreateObject("Game").Add<MonoManager>();
        Hero = &Stand(LayerDefine::Player());
        for (int i = 0; i < 40; i++) Monsters.push_back(&Stand(LayerDefine::Monster()));
        for (int i = 0; i < 20; i++) {
            Engine::SceneObject& pillar = Engine::CreateObject("Pillar");
            pillar.Layer = LayerDefine::Pillar().Index;
            pillar.GetTransform().SetPosition(Somewhere());
            pillar.Add<Engine::BoxCollider>().Size = {1, 3, 1};
        }
        // Base is deduced from the pointer that is passed, so the same lambda makes the mode, the
        // movement and the trigger. The "kind" in the JSON names the class to make.
        const auto make = []<class Base>(std::unique_ptr<Base>& into, std::string_view json) {
            Engine::Faults faults;
            into = Engine::Kinds<Base>::Make(Engine::Json::Parse(json, "bullet", faults), faults);
        };
        make(Descriptor.Mode, R"({"kind": "BulletMode_ByCount", "Damage": 10})");
        make(Descriptor.Movement, R"({"kind": "BulletMovement_GoStraight", "Speed": 8})");
        make(Descriptor.Trigger, R"({"kind": "BulletTrigger_Sphere", "Radius": 0.3})");
        for (const char* name : {"Damage", "DamagePower", "Range"}) {
            const VariableDefine define{.Name = name, .GUID = name, .Value = 1};
            Variables.Initialize({&define, 1});
        }
        // Lets the new objects go through one frame before the first bullet is emitted.
        World.Frame();
    }
    static Vector3 Somewhere() { return {Engine::Random::Float(-15, 15), 0, Engine::Random::Float(-15, 15)}; }

    // Hero and monsters shoot in turn. The counter is raised before it selects a monster: the
    // second call sees 1, which is odd, and takes monster 2, the fourth takes monster 4. The index
    // is even each time, so 20 of the 40 monsters shoot.
    Bullet* Shoot() {
        const bool isHero = m_Shots++ % 2 == 0;
        Creature& maker = isHero ? *Hero : *Monsters[std::size_t(m_Shots) % Monsters.size()];
        const BulletOrder order{.TargetFilter = isHero ? TargetFilter::PlayerTarget : TargetFilter::MonsterTarget,
                                .Descriptor = &Descriptor,
                                .Variables = &Variables};
        const auto rotation = Engine::AngleAxis(Engine::Random::Float(0, 360), {0, 1, 0});
        // The bullet starts at a random place, not at its maker, 1 metre above the ground. The
        // rotation is about the vertical axis, so the flight stays level.
        return SystemController::BulletSystem->EmitBullet(maker, Somewhere() + Vector3{0, 1, 0}, rotation, order);
    }
    // Entries that have become null are dropped first, so that only bullets that are still there
    // count towards the number.
    void Fill(std::size_t count) {
        std::erase(Bullets, nullptr);
        while (Bullets.size() < count) Bullets.emplace_back(Shoot());
    }

    // Has to stay the first member: the constructor's objects and the pooled Variables need it,
    // and it must outlive the leases.
    Engine::World World{{},
                        {AddCoreKinds, AddCombatKinds, &SystemController::Add<AudioSystem>,
                         &SystemController::Add<BulletSystem>, &SystemController::Add<DamageSystem>}};
    Creature* Hero = nullptr;
    std::vector<Creature*> Monsters;
    // Each order points to this descriptor, so it is declared before Bullets and is destroyed
    // after the leases.
    BulletDescriptor Descriptor;
    VariableContainer& Variables = ObjectPool<VariableContainer>::Get();
    std::vector<Engine::Lease<Bullet>> Bullets;

private:
    static Creature& Stand(const LayerDefine& layer) {
        Engine::SceneObject& object = Engine::CreateObject("Creature");
        object.Layer = layer.Index;
        object.GetTransform().SetPosition(Somewhere());
        object.Add<Engine::CharacterController>();
        return object.Add<Creature>();
    }

    int m_Shots = 0;
};

// One frame with one fixed step and this many bullets. Aim: 1 ms with 300 bullets.
void FrameOfABattle(benchmark::State& state) {
    Battle battle;
    for (int i = 0; i < 200; i++) {
        battle.Fill(std::size_t(state.range(0)));
        battle.World.Frame();
    }
    for (auto _ : state) {
        // Belongs to the timed part, so the result includes the emission of as many bullets as
        // ended in the previous frame.
        battle.Fill(std::size_t(state.range(0)));
        battle.World.Frame();
    }
}
BENCHMARK(FrameOfABattle)->Arg(0)->Arg(300)->Unit(benchmark::kMicrosecond);

// Uses a filled pool, so it must not allocate memory.
void EmitAndEndABullet(benchmark::State& state) {
    Battle battle;
    // Each bullet ends before the next one is made, and none of this is timed or counted.
    for (int i = 0; i < 100; i++) battle.Shoot()->DestroySelf(false);
    long made = 0, shots = 0;
    for (auto _ : state) {
        // This frame is timed too, but spread over 1000 shots it adds only a thousandth of its
        // time to each.
        if (++shots % 1000 == 0) battle.World.Frame();  // a frame empties the list of moved transforms
        // Counts the allocations of Shoot alone. Those of the frame above and of DestroySelf are
        // left out.
        const long before = Allocations();
        Bullet* const bullet = battle.Shoot();
        made += Allocations() - before;
        bullet->DestroySelf(false);
    }
    // Both are of type long, so the division drops the remainder: 40 allocations in 1000 shots
    // give 0, and 2500 give 2.
    state.counters["allocations"] = double(made / shots);  // whole numbers hide the rare growth of lists
}
BENCHMARK(EmitAndEndABullet);

}  // namespace
}  // namespace Ashvane
