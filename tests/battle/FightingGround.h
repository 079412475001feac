#pragma once

#include <gtest/gtest.h>

#include <string>

#include "abilities/AbilityCatalogue.h"
#include "actors/MonsterActor.h"
#include "actors/PlayerActor.h"
#include "app/GameFolders.h"
#include "battle/LocalPlayerSystem.h"
#include "battle/MonsterSpawnSystem.h"
#include "core/assets/AddressableUtility.h"
#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "engine/assets/SceneChanges.h"
#include "engine/audio/AudioSource.h"
#include "engine/behaviour/Blackboard.h"
#include "engine/behaviour/TreeAsset.h"
#include "engine/behaviour/TreeOwner.h"
#include "engine/data/Json.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/render/Camera.h"
#include "engine/render/VolumeSettings.h"
#include "engine/scene/Objects.h"
#include "support/GameWorld.h"

namespace Ashvane {

// An empty floor of 40 by 40 metres for the heroes and monsters of the shipped game. Add pillars first: the navigation
// mesh is built when the first actor arrives.
class FightingGround : public Engine::Tracked {
public:
    static constexpr int Husk = 101, Slinger = 102, Brute = 103, Wisp = 104, Lancer = 105, Shade = 408, Warden = 409;

    FightingGround() {
        AddBox("Ground", {0, -0.5f, 0}, {40, 1, 40});
        Engine::SceneObject& cameras = Engine::CreateObject("CameraParent");
        AddChild(cameras, "PlayerCamera").Add<Engine::Camera>();
        AddChild(cameras, "MainVirtualCamera").Add<Engine::VolumeSettings>();
        AddChild(Engine::CreateObject("AudioParent"), "Music").Add<Engine::AudioSource>();
        AbilityCatalogue::Preload();
        SystemController::ScheduleAllSystem();
        EXPECT_TRUE(RunUntil(&SystemController::Started, 5));
    }

    void AddPillar(Engine::Vector3 place) {
        Engine::SceneObject& pillar = Engine::CreateObject("Pillar");
        pillar.Layer = Engine::LayerIndex("Pillar");
        pillar.GetTransform().SetPosition(place);
        auto& body = pillar.Add<Engine::CapsuleCollider>();
        body.Center = {0, 2.5f, 0}, body.Radius = 0.66f, body.Height = 5;
    }
    void AddWall(Engine::Vector3 place) { AddBox("Pillar", place, {4, 3, 0.92f}); }

    PlayerActor& AddHero(Engine::Vector3 place) {
        BuildNavigation();
        LocalPlayerSystem& player = *SystemController::LocalPlayerSystem;
        player.SpawnLocalPlayerRole(place);
        EXPECT_TRUE(RunUntil([&] { return player.GetPlayerRole() != nullptr; }, 1));
        return *player.GetPlayerRole();
    }
    MonsterActor& AddMonster(int id, Engine::Vector3 place, bool hangout = false, bool elite = false) {
        BuildNavigation();
        m_Arrived = nullptr;
        SystemController::MonsterSpawnSystem->SpawnMonster(id, place, {}, hangout, elite,
                                                           Engine::Bind<&FightingGround::Greet>(*this));
        EXPECT_TRUE(RunUntil([&] { return bool(m_Arrived); }, 2)) << id;
        return *m_Arrived;
    }

    // Replaces a monster's tree by this one, written as in its file.
    void Teach(MonsterActor& monster, const std::string& tree) {
        auto asset = std::make_unique<Engine::TreeAsset>();
        Engine::Faults faults;
        asset->Read(Engine::Json::Parse(tree, "tree", faults), faults);
        EXPECT_EQ(faults.Text(), "");
        monster.GetBehaviorTree().SetTree(asset.get());
        monster.RemoveTag(ActorTag::Birth);  // the monster's own tree may not have removed it yet
        monster.GetBehaviorTree().Start();
        m_Trees.push_back(std::move(asset));
    }

    // Runs only these tasks, once, separated by commas. They may use the variables that are declared here.
    void Try(MonsterActor& monster, const std::string& tasks) {
        Teach(monster, R"({ "variables": { "NavAgent": "own NavAgent", "Self": "own MonsterActor", "Other": "Actor",
            "Place": "position", "Flag": "bool", "Hit": "bool", "Number": "int", "Times": "map", "Effect": "VFXInstance",
            "NowSummonCount": "int", "SummonParentMonsterActor": "MonsterActor", "Ended": "int" },
            "root": { "kind": "Sequence", "nodes": [
                { "kind": "Selector", "nodes": [
                    { "kind": "Sequence", "nodes": [ )" +
                           tasks + R"(, { "kind": "Set", "variable": "$Ended", "value": 1 } ] },
                    { "kind": "Set", "variable": "$Ended", "value": -1 } ] },
                { "kind": "Idle", "Forever": true } ] } })");
    }
    static int Ended(const MonsterActor& monster) {  // 1 when all tasks have succeeded, -1 when one has failed
        return monster.GetBehaviorTree().Variables().Get<int>("Ended");
    }
    bool Succeeds(const MonsterActor& monster, float seconds) {
        return RunUntil([&] { return Ended(monster) != 0; }, seconds) && Ended(monster) == 1;
    }
    bool Fails(const MonsterActor& monster, float seconds) {
        return RunUntil([&] { return Ended(monster) != 0; }, seconds) && Ended(monster) == -1;
    }

    template <class F> bool RunUntil(F condition, float seconds) {
        for (float time = 0; time < seconds; time += 0.02f) {
            if (condition()) return true;
            World.Frame();
        }
        return condition();
    }

    GameWorld World{"content", GameFolders()};

private:
    static Engine::SceneObject& AddChild(Engine::SceneObject& parent, const char* name) {
        Engine::SceneObject& child = Engine::CreateObject(name);
        child.GetTransform().SetParent(&parent.GetTransform());
        return child;
    }
    static void AddBox(const char* layer, Engine::Vector3 place, Engine::Vector3 size) {
        Engine::SceneObject& box = Engine::CreateObject(layer);
        box.Layer = Engine::LayerIndex(layer);
        box.GetTransform().SetPosition(place);
        box.Add<Engine::BoxCollider>().Size = size;
    }
    void BuildNavigation() {
        if (std::exchange(m_Built, true)) return;
        Engine::PerWorld<Engine::SceneChanges>().Standing.Raise(Engine::PerWorld<Engine::Scenes>().Current());
    }
    void Greet(MonsterActor& monster) { m_Arrived = &monster; }

    bool m_Built = false;
    Engine::Ref<MonsterActor> m_Arrived;
    std::vector<std::unique_ptr<Engine::TreeAsset>> m_Trees;
};

}  // namespace Ashvane
