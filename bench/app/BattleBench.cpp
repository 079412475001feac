/*
 * Measures the time of a frame in a battle with the game's own content while the number of bullets
 * is kept constant. The constructor advances the world until the systems, the hero, the monsters
 * and the bullet's descriptor have arrived, in that order. From then on Fill and World.Frame take
 * turns: Fill replaces the bullets that are gone, and the frame moves the battle on. The timed
 * loop contains both, so refilling is part of the result.
 */
#include <benchmark/benchmark.h>

#include "abilities/AbilityCatalogue.h"
#include "actors/MonsterActor.h"
#include "actors/PlayerActor.h"
#include "app/GameFolders.h"
#include "battle/LocalPlayerSystem.h"
#include "battle/MonsterSpawnSystem.h"
#include "combat/BulletSystem.h"
#include "combat/bullets/Bullet.h"
#include "core/assets/AddressableUtility.h"
#include "core/helpers/LayerDefine.h"
#include "core/pools/ObjectPool.h"
#include "core/systems/SystemController.h"
#include "engine/app/Start.h"
#include "engine/app/World.h"
#include "engine/assets/SceneChanges.h"
#include "engine/base/Random.h"
#include "engine/physics/BoxCollider.h"
#include "engine/scene/Objects.h"
#include "levels/GameLevelSystem.h"
#include "variables/VariableContainer.h"

namespace Ashvane {
namespace {

using Engine::Vector3;

// A hero fighting 40 monsters of the shipped game, on 30 by 30 metres. Run it from the project's root.
class Battle {
public:
    Battle() {
        Engine::OpenScenes("FirstScene");
        Until([] { return SystemController::Started() && !AbilityCatalogue::IsLoading(); });
        Engine::SceneObject& floor = Engine::CreateObject("Floor");
        floor.Layer = LayerDefine::Ground().Index;
        // The box is 1 high and its middle lies at -0.5, so its top is at height 0, where
        // Somewhere() puts the monsters.
        floor.GetTransform().SetPosition({0, -0.5f, 0});
        floor.Add<Engine::BoxCollider>().Size = {30, 1, 30};
        Engine::PerWorld<Engine::SceneChanges>().Standing.Raise(Engine::PerWorld<Engine::Scenes>().Current());
        SystemController::GameLevelSystem->CurChapterID = 1;

        SystemController::LocalPlayerSystem->SetNowRole(1, {}, false);
        Until([] { return Hero() != nullptr; });
        Hero()->AddTag(ActorTag::Unbeatable);
        // The monsters may arrive frames after SpawnMonster has returned, hence the wait below for
        // all 40. Fill divides by the size of this list, so it mustn't stay empty.
        const auto keep = Engine::BindClosure(m_Owner, [this](MonsterActor& monster) { Monsters.push_back(&monster); });
        for (int i = 0; i < 40; i++) {
            SystemController::MonsterSpawnSystem->SpawnMonster(101, Somewhere(), {}, false, false, keep);
        }
        Until([this] { return Monsters.size() == 40; });
        Arrow = Wait(AddressableUtility::LoadObject<BulletDescriptor>("Bullet_FireOrb"));
        for (const char* name : {"Damage", "DamagePower", "Range"}) {
            const VariableDefine define{.Name = name, .GUID = name, .Value = 1};
            Variables.Initialize({&define, 1});
        }
    }
    // Tests before the first frame, so nothing runs if the condition already holds. After 1000
    // frames without success it throws instead of waiting forever.
    template <class F> void Until(F&& isSo) {
        for (int frame = 0; !isSo(); frame++) {
            if (frame == 1000) throw Engine::Error("the battle doesn't begin");
            World.Frame();
        }
    }
    template <class T> T* Wait(const Engine::Request<T>& request) {
        Until([&] { return request.Status() != Engine::RequestStatus::None; });
        return request.Result();
    }
    // Stays 1 metre inside the floor, whose edges are at -15 and 15.
    static Vector3 Somewhere() { return {Engine::Random::Float(-14, 14), 0, Engine::Random::Float(-14, 14)}; }

    void Fill(std::size_t count) {
        std::erase(Bullets, nullptr);
        while (Bullets.size() < count) {
            const BulletOrder order{
                .TargetFilter = TargetFilter::MonsterTarget, .Descriptor = Arrow, .Variables = &Variables};
            const auto way = Engine::AngleAxis(Engine::Random::Float(0, 360), {0, 1, 0});
            // The shooters take turns: with an empty list, bullet 0 comes from monster 0, bullet
            // 39 from monster 39 and bullet 40 from monster 0 again.
            MonsterActor& monster = *Monsters[Bullets.size() % Monsters.size()];
            Bullets.emplace_back(
                SystemController::BulletSystem->EmitBullet(monster, monster.Position() + Vector3{0, 1, 0}, way, order));
        }
    }

    // Declared first, so that it exists before the pool is asked for Variables, and outlives the
    // leases and m_Owner.
    Engine::World World{"content", GameFolders()};
    std::vector<MonsterActor*> Monsters;
    BulletDescriptor* Arrow = nullptr;
    VariableContainer& Variables = ObjectPool<VariableContainer>::Get();
    std::vector<Engine::Lease<Bullet>> Bullets;

private:
    Engine::Tracked m_Owner;
};

// One frame with one fixed step and this many bullets. Aim: 1 ms with 300 bullets.
void FrameOfABattle(benchmark::State& state) {
    Battle battle;
    // These frames aren't timed. They let the number of bullets and the lists reach their usual
    // size first.
    for (int i = 0; i < 200; i++) {
        battle.Fill(std::size_t(state.range(0)));
        battle.World.Frame();
    }
    for (auto _ : state) {
        battle.Fill(std::size_t(state.range(0)));
        battle.World.Frame();
    }
}
BENCHMARK(FrameOfABattle)->Arg(0)->Arg(300)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Ashvane
