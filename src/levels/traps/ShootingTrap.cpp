/*
 * Turns the strike of a trap into bullets that fly from its fire points towards its centre.
 * TrapBase decides when; OnDamageTriggered fills one order from the bullet asset and emits it once
 * for each fire point. The variables of the bullets sit in a pooled container that the trap holds
 * from OnWake to OnDestroy.
 */
#include "combat/BulletSystem.h"
#include "combat/bullets/BulletDescriptor.h"
#include "core/pools/ObjectPool.h"
#include "core/systems/SystemController.h"
#include "engine/animation/Animator.h"
#include "engine/base/Text.h"
#include "engine/data/Kinds.h"
#include "levels/traps/DescribeTrapBase.h"
#include "sounds/AudioSystem.h"
#include "variables/DescribeVariables.h"

namespace Ashvane {

// The bullet of a shooting trap.
class TrapBulletData : public Engine::Asset {
public:
    std::vector<VariableDefine> Variables;
    float PowerToPlayer = 0, RetreatSpeed = 0;
    bool RetreatAbsolute = false;
    float Scale = 0;
    Engine::Ref<BulletDescriptor> Descriptor;
};

// A plate and heads that fire across it. Flying monsters don't trigger it.
class ShootingTrap : public TrapBase {
public:
    Engine::Ref<Engine::Animator> TrapAnimator;
    Engine::Ref<TrapBulletData> BulletData;
    std::vector<Engine::Ref<Engine::Transform>> FirePoints;

protected:
    void OnWake() override {
        // The base connects the detectors here; without this call nothing would set off the trap.
        TrapBase::OnWake();
        m_VariableContainer = &ObjectPool<VariableContainer>::Get();
        m_VariableContainer->Initialize(BulletData->Variables);
    }
    // Gives back the container taken in OnWake, which would otherwise be lost to the pool.
    void OnDestroy() override { ObjectPool<VariableContainer>::Release(m_VariableContainer); }

    bool IsActTypeCanTrigger(Tables::MonsterActType actType) const override {
        return actType == Tables::MonsterActType::Ground;
    }
    void OnTrapTriggered() override {
        TrapAnimator->Play(Engine::NameHash("StepOn"));
        SystemController::AudioSystem->Play2DSound("AU_Trap_Arm");
    }
    void OnTrapTriggerExit() override { TrapAnimator->Play(Engine::NameHash("Uplift")); }
    void OnDamageTriggered() override {
        SystemController::AudioSystem->Play2DSound("AU_Bow_Shot");
        BulletOrder order;
        order.DamageType = DamageType::Trap;
        order.PowerToPlayer = BulletData->PowerToPlayer;
        order.RetreatSpeed = BulletData->RetreatSpeed;
        order.RetreatAbsolute = BulletData->RetreatAbsolute;
        order.Creator = this;
        order.TargetFilter = TargetFilter::TrapTarget;
        order.Scale = BulletData->Scale;
        order.Descriptor = BulletData->Descriptor.Get();
        // Every order of this trap carries the same container, filled once in OnWake.
        order.Variables = m_VariableContainer;
        for (const auto& firePoint : FirePoints) {
            // Points from the head to the centre of the trap, kept level so that bullets fly flat:
            // a head at (3, 1, 0) and a trap at (0, 0, 0) give (-3, 0, 0). A head needs some
            // horizontal distance from the centre, since a zero vector has no direction.
            Engine::Vector3 way = GetTransform().Position() - firePoint->Position();
            way.y = 0;
            SystemController::BulletSystem->EmitBullet(*this, firePoint->Position(), Engine::LookRotation(way), order);
        }
    }

private:
    VariableContainer* m_VariableContainer = nullptr;
};

DESCRIBE(TrapBulletData, (), Variables, PowerToPlayer, RetreatSpeed, RetreatAbsolute, Scale, Descriptor);
DESCRIBE(ShootingTrap, (TrapBase), TrapAnimator, BulletData, FirePoints);

CONTENT_KIND(Engine::Asset, TrapBulletData);
CONTENT_KIND(Engine::Component, ShootingTrap);

}  // namespace Ashvane
