#pragma once

#include <vector>

#include "combat/Fwd.h"
#include "combat/bullets/BulletOrder.h"
#include "combat/damage/DamageInfo.h"
#include "combat/damage/DamageTaker.h"
#include "combat/damage/IDamageMaker.h"
#include "core/events/NiceDelegate.h"
#include "core/pools/IPoolDisposable.h"
#include "effects/Fwd.h"
#include "engine/loop/Pending.h"
#include "engine/scene/SceneObject.h"
#include "variables/Fwd.h"

namespace Ashvane {

// One emitted bullet after the other: `BulletSystem` takes it from its pool, and it ends itself. Keep it as a `Lease`,
// which lapses with the bullet that you meant.
class Bullet : public Engine::Component, public IDamageTaker, public IDamageCreator, public IPoolDisposable {
public:
    using Requires = Engine::Types<DamageTaker>;

    // By `BulletSystem`. With a follow target the bullet turns with that and keeps its distance in the world. It may be
    // over already when this returns: some hit at once.
    void Initialize(IDamageMaker& maker, Engine::Vector3 position, Engine::Quaternion rotation,
                    const BulletOrder& order, Engine::Transform* followTarget);
    void DestroySelf(bool playDestroyVFX);
    void Dispose() override;

    // Ends it and sends another one back, which belongs to whoever has struck it and hurts monsters.
    void Reflect(IDamageMaker& damageMaker);
    void AttachFeature(const BulletFeature& feature);  // which outlives the bullet
    DamageInfo CreateDamageInfo(float damage);
    void TriggerHitEventOnly(IDamageTaker& taker) const { OnHit()(taker); }  // without any damage

    IDamageMaker* Maker() const { return m_Maker.Get(); }  // none once that is destroyed
    IDamageCreator* Creator() const { return m_Order.Creator.Get(); }
    Ashvane::DamageTag DamageTag() const { return m_Order.DamageTag; }
    Tables::GodType GodType() const { return m_Order.GodType; }
    const Engine::Listener<IDamageTaker&>& OnHit() const { return m_Order.OnHit; }
    float Scale() const { return m_Order.Scale; }
    VariableContainer& Variables() const { return *m_Variables; }  // its own
    int TargetLayer() const { return m_TargetLayer; }              // a mask
    BulletModeHandler& Mode() const { return *m_Mode; }
    BulletMovementHandler& Movement() const { return *m_Movement; }
    Engine::Collider* Collider() const { return m_Collider.Get(); }
    bool IsLoaded() const { return bool(m_Order.Descriptor); }  // else it ends with its next step
    const BulletDescriptor& Descriptor() const { return *m_Order.Descriptor; }
    const BulletTrigger& Trigger() const { return *Descriptor().Trigger; }

    NiceDelegate<> OnDestroyListener;  // once

    // As a target: only the hero's hits reach it, and only when it isn't his own.
    int Layer() const override { return Object().Layer; }
    Engine::Vector3 Position() const override { return GetTransform().Position(); }
    float Radius() const override { return IsLoaded() ? Trigger().TakeDamageRadius() : 0; }
    Tables::BodyMaterial Material() const override;
    Engine::Vector3 HitPosition() const override { return Position(); }
    bool CanTakeDamage(DamageResult& result) override;
    void TakeDamage(DamageResult& result) override;
    std::optional<Engine::Vector3> PushDirection() const override { return GetTransform().Forward(); }

private:
    void TakePose(Engine::Vector3 position, Engine::Quaternion rotation, Engine::Transform* followTarget);
    void TakeShape();
    void Activate();
    void ManualFixedUpdate();
    void StartDueEffects(float before);
    static Engine::Pending<> ShowEffect(Engine::Lease<Bullet> bullet, BulletDescriptor::VFXDescriptor effect);
    void PlaySound(const BulletDescriptor::AudioDescriptor& sound);
    void EndEffects();
    void ShowEnd(bool playDestroyVFX);
    bool IsReflectedBy(const DamageResult& result) const;

    bool m_Flies = false;  // not in the pool, nor on its way there
    BulletOrder m_Order;
    Engine::Ref<IDamageMaker> m_Maker;
    VariableContainer* m_Variables = nullptr;
    BulletModeHandler* m_Mode = nullptr;
    BulletMovementHandler* m_Movement = nullptr;
    Engine::Lease<TransformFollower> m_Follower;
    int m_TargetLayer = 0;
    Engine::Ref<Engine::Collider> m_Collider;
    int m_ShapeOf = 0;             // the descriptor whose trigger made the collider
    float m_Timer = 0;             // seconds since the emission
    float m_DelayTimer = 0;        // until it becomes active
    float m_CameraShakeTimer = 0;  // then until the camera is pushed; negative: no more
    std::vector<const BulletFeature*> m_Features;
    std::vector<Engine::Lease<VFXInstance>> m_VFXs;  // that it has shown; some may have ended
};

}  // namespace Ashvane
