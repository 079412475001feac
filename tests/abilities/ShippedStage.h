#pragma once

#include <algorithm>
#include <vector>

#include "abilities/AbilityAsset.h"
#include "abilities/AbilityCatalogue.h"
#include "abilities/BuffDirector.h"
#include "abilities/DashDirector.h"
#include "abilities/GodlikeDirector.h"
#include "abilities/IAbilityBehaviour.h"
#include "abilities/SkillDirector.h"
#include "actors/MonsterActor.h"
#include "actors/PlayerActor.h"
#include "app/GameFolders.h"
#include "battle/LocalPlayerSystem.h"
#include "battle/MonsterSpawnSystem.h"
#include "combat/DamageSystem.h"
#include "combat/bullets/Bullet.h"
#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "engine/assets/SceneChanges.h"
#include "engine/behaviour/TreeOwner.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Camera.h"
#include "levels/GameEvents.h"
#include "levels/GameLevelSystem.h"
#include "support/GameWorld.h"

namespace Ashvane {

// An empty floor with the shipped content: one of the heroes, and foes with much health that only stand there.
class ShippedStage : public Engine::Tracked {
public:
    struct Hit {
        int Ability;  // id of the ability that made the hit, also by a bullet
        float Damage;
        const Engine::Tracked* Target;
    };

    ShippedStage() {
        Engine::SceneObject& floor = Engine::CreateObject("Floor");
        floor.Layer = Engine::LayerIndex("Ground");
        floor.GetTransform().SetPosition({0, -0.5f, 0});
        floor.Add<Engine::BoxCollider>().Size = {40, 1, 40};
        Engine::PerWorld<Engine::SceneChanges>().Standing.Raise(Engine::PerWorld<Engine::Scenes>().Current());
        Engine::SceneObject& cameras = Engine::CreateObject("CameraParent");
        AddChild(cameras, "PlayerCamera").Add<Engine::Camera>();
        Engine::SceneObject& view = AddChild(cameras, "MainVirtualCamera");
        view.GetTransform().SetForward({0, -1, 0});
        view.Add<Engine::VirtualCamera>();
        ViewShake = &view.Add<Engine::CameraOffset>();
        SystemController::ScheduleAllSystem();
        AbilityCatalogue::Preload();
        while (!SystemController::Started() || AbilityCatalogue::IsLoading()) World.Frame();
        SystemController::GameLevelSystem->CurChapterID = 1;
    }

    // Puts the hero in the centre, reset and facing +z.
    PlayerActor& Enter(int role) {
        if (!m_Hero || m_Hero->RoleID() != role) {
            LocalPlayerSystem& player = *SystemController::LocalPlayerSystem;
            player.SetNowRole(role, {}, false);
            while (player.GetPlayerRole() == nullptr || player.GetPlayerRole()->RoleID() != role) World.Frame();
            m_Hero = player.GetPlayerRole();
            m_Hero->OnMakeDamage += Engine::Bind<&ShippedStage::OnMakeDamage>(*this);
        } else {
            m_Hero->ReInitialize();
        }
        m_Hero->Born({}, 0);
        SystemController::MonsterSpawnSystem->ClearAllMonster();
        World.Run(1.5f);
        Hits.clear();
        return *m_Hero;
    }
    MonsterActor& AddFoe(Engine::Vector3 position) {
        constexpr int Husk = 101;
        MonsterActor* foe = nullptr;
        const auto calm = [&](MonsterActor& arrived) {
            foe = &arrived;
            foe->GetBehaviorTree().SetTree(nullptr);
            foe->Attribute().SetValue(AttributeType::MaxHealth, 10000);
            foe->Attribute().SetValue(AttributeType::CurrentHealth, 10000);
        };
        SystemController::MonsterSpawnSystem->SpawnMonster(Husk, position, {}, false, false,
                                                           Engine::BindClosure(*this, calm));
        while (foe == nullptr) World.Frame();
        return *foe;
    }

    // Actions of the player and events of the fight. Each call runs until the action is over.
    void Perform(const SkillAbility& skill) {
        m_Hero->SkillDirector().Begin(skill, m_Hero->Forward());
        World.Run(2);
    }
    void StrikeHero(float damage = 20) {
        MonsterActor& foe = *Foes().front();
        DamageInfo blow;
        blow.DamageCreator = foe.SkillDirector().Skills()[0].Ability().Ability();
        blow.Damage = damage;
        DamageSystem::ApplyDamage(foe, *m_Hero, blow);
    }

    static const Tables::Table& Rows() { return Table(); }
    static const std::vector<Engine::Ref<MonsterActor>>& Foes() {
        return SystemController::MonsterSpawnSystem->AllMonsters();
    }
    static float Has(const Actor& actor, AttributeType attribute) { return actor.Attribute().GetValue(attribute); }
    static const BuffAbility* Buff(const Actor& actor, int id) {
        const auto& buffs = actor.BuffDirector().Buffs();
        const auto found = std::ranges::find(buffs, id, &BuffAbility::ID);
        return found != buffs.end() ? &*found : nullptr;
    }

    GameWorld World{"content", GameFolders()};
    std::vector<Hit> Hits;  // hits that the hero has made
    Engine::Ref<Engine::CameraOffset> ViewShake;

private:
    static Engine::SceneObject& AddChild(Engine::SceneObject& parent, const char* name) {
        Engine::SceneObject& child = Engine::CreateObject(name);
        child.GetTransform().SetParent(&parent.GetTransform());
        return child;
    }
    void OnMakeDamage(const DamageResult& result) {
        IDamageCreator* creator = result.DamageCreator.Get();
        if (const auto* const bullet = dynamic_cast<Bullet*>(creator)) creator = bullet->Creator();
        const auto* const ability = dynamic_cast<IAbilityBehaviour*>(creator);
        Hits.push_back({ability != nullptr ? ability->AbilityAsset().ID : 0, result.Damage,
                        dynamic_cast<const Engine::Tracked*>(result.DamageTaker.Get())});
    }

    Engine::Ref<PlayerActor> m_Hero;
};

}  // namespace Ashvane
