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

// A pooled bullet: `BulletSystem` emits it, and it ends by itself. Keep it as a `Lease`, which doesn't refer to later
// bullets that use the same object.
class Bullet : public Engine::Component, public IDamageTaker, public IDamageCreator, public IPoolDisposable {
public:
    using Requires = Engine::Types<DamageTaker>;

    // Called by `BulletSystem`. With `followTarget`, the bullet keeps its distance to that transform and turns with it.
    // The bullet may already have ended when this returns, since some hit at once.
    void Initialize(IDamageMaker& maker, Engine::Vector3 position, Engine::Quaternion rotation,
                    const BulletOrder& order, Engine::Transform* followTarget);
    void DestroySelf(bool playDestroyVFX);
    void Vanish();  // ends it at once, with all of its effects and without a sound
    void Dispose() override;

    // Ends this bullet and emits one in the opposite direction, which belongs to `damageMaker` and hurts monsters.
    void Reflect(IDamageMaker& damageMaker);
    void AttachFeature(const BulletFeature& feature);  // the feature must outlive the bullet
    DamageInfo CreateDamageInfo(float damage);
    // Calls the order's `OnHit` without dealing damage.
    void TriggerHitEventOnly(IDamageTaker& taker) const { OnHit()(taker); }

    IDamageMaker* Maker() const { return m_Maker.Get(); }  // nullptr once the maker is destroyed
    IDamageCreator* Creator() const { return m_Order.Creator.Get(); }
    Ashvane::DamageTag DamageTag() const { return m_Order.DamageTag; }
    Tables::GodType GodType() const { return m_Order.GodType; }
    const Engine::Listener<IDamageTaker&>& OnHit() const { return m_Order.OnHit; }
    float Scale() const { return m_Order.Scale; }
    VariableContainer& Variables() const { return *m_Variables; }  // the bullet's own copy
    int TargetLayer() const { return m_TargetLayer; }              // a mask of layers
    BulletModeHandler& Mode() const { return *m_Mode; }
    BulletMovementHandler& Movement() const { return *m_Movement; }
    Engine::Collider* Collider() const { return m_Collider.Get(); }
    // False once the descriptor is destroyed; the bullet ends with its next step then.
    bool IsLoaded() const { return bool(m_Order.Descriptor); }
    const BulletDescriptor& Descriptor() const { return *m_Order.Descriptor; }
    const BulletTrigger& Trigger() const { return *Descriptor().Trigger; }

    NiceDelegate<> OnDestroyListener;  // called once, when the bullet ends

    // As a target: only hits of the hero reach a bullet, and only one that isn't the hero's own.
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
    void EndEffects(bool atOnce);  // otherwise they fade, and those that don't end with the bullet stay
    void ShowEnd(bool playDestroyVFX);
    void ReturnToPool();
    bool IsReflectedBy(const DamageResult& result) const;

    bool m_Flies = false;  // false in the pool, and while the bullet is returning to it
    BulletOrder m_Order;
    Engine::Ref<IDamageMaker> m_Maker;
    VariableContainer* m_Variables = nullptr;
    BulletModeHandler* m_Mode = nullptr;
    BulletMovementHandler* m_Movement = nullptr;
    Engine::Lease<TransformFollower> m_Follower;
    int m_TargetLayer = 0;
    Engine::Ref<Engine::Collider> m_Collider;
    int m_ShapeOf = 0;             // id of the descriptor that the collider was made for
    float m_Timer = 0;             // seconds since the emission
    float m_DelayTimer = 0;        // seconds until the bullet becomes active
    float m_CameraShakeTimer = 0;  // seconds until the camera is pushed; negative: not any more
    std::vector<const BulletFeature*> m_Features;
    std::vector<Engine::Lease<VFXInstance>> m_VFXs;  // effects of this bullet; some may have ended
};

}  // namespace Ashvane
