#pragma once

#include <gtest/gtest.h>

#include <functional>
#include <memory>

#include "combat/BulletSystem.h"
#include "combat/FightSystems.h"
#include "combat/bullets/Bullet.h"
#include "combat/damage/Fighters.h"
#include "core/helpers/LayerDefine.h"
#include "core/pools/ObjectPool.h"
#include "core/systems/SystemController.h"
#include "engine/physics/SphereCollider.h"
#include "support/Authored.h"

namespace Ashvane {

// A target that can react to a hit.
class TestFighter : public TestTaker {
public:
    void TakeDamage(DamageResult& result) override {
        TestTaker::TakeDamage(result);
        if (Answer) Answer(result);
    }
    std::function<void(DamageResult&)> Answer;
};

// A world where a monster shoots along +z at targets on the hero's layer, 50 steps a second.
class BulletRange : public testing::Test, public Engine::Tracked {
protected:
    explicit BulletRange(std::string content = {}) : m_World(std::move(content)) {
        m_Shooter.OnLayer = LayerDefine::Monster().Index;
        const VariableDefine damage{.Name = "Damage", .GUID = "Damage", .Value = 10};
        m_Variables.Initialize({&damage, 1});
        m_Order = {.TargetFilter = TargetFilter::MonsterTarget, .Variables = &m_Variables};
    }

    BulletDescriptor& Describe(std::string_view json) {
        auto& descriptor = *m_Descriptors.emplace_back(std::make_unique<BulletDescriptor>());
        Author<Engine::Asset>(descriptor, json);
        return descriptor;
    }
    Bullet* Emit(const BulletDescriptor& descriptor, Engine::Vector3 position = {}, Engine::Quaternion rotation = {}) {
        m_Order.Descriptor = &descriptor;
        return SystemController::BulletSystem->EmitBullet(m_Shooter, position, rotation, m_Order);
    }

    // Adds a target: a sphere with a radius of half a metre on the hero's layer. On the pillars' layer it is a wall.
    TestFighter& Stand(Engine::Vector3 position, const LayerDefine& layer = LayerDefine::Player()) {
        Engine::SceneObject& object = Engine::CreateObject("Target");
        object.Layer = layer.Index;
        object.GetTransform().SetPosition(position);
        object.Add<Engine::SphereCollider>();
        auto& fighter = object.Add<TestFighter>();
        object.Add<DamageTaker>();
        m_World.Frame(0.001f);  // starts the components without a fixed step
        return fighter;
    }
    // The damage that was dealt; `TestTaker` halves it.
    static std::vector<float> Suffered(const TestFighter& fighter) {
        std::vector<float> damage;
        for (const DamageResult& result : fighter.Suffered) damage.push_back(result.Damage * 2);
        return damage;
    }

    std::vector<std::unique_ptr<BulletDescriptor>> m_Descriptors;
    FightWorld m_World;
    TestMaker m_Shooter;
    VariableContainer& m_Variables = ObjectPool<VariableContainer>::Get();
    BulletOrder m_Order;
};

}  // namespace Ashvane
