/*
 * Runs a pooled bullet from its emission until it goes back to the pool. Initialize fills the
 * object and registers the fixed step, which starts due effects, counts down the delay and then
 * drives the movement and mode handlers made by the descriptor. DestroySelf and Vanish share the
 * flag m_Flies, so only the first call ends the bullet, and both finish in ReturnToPool. A
 * callback may end the bullet in the middle of a method, so methods that continue after one hold a
 * Lease and test it.
 */
#include "combat/bullets/Bullet.h"

#include <utility>

#include "cameras/CameraSystem.h"
#include "combat/BulletSystem.h"
#include "combat/damage/DamageResult.h"
#include "combat/damage/TargetDetect.h"
#include "core/helpers/LayerDefine.h"
#include "core/pools/ObjectPool.h"
#include "core/systems/SystemController.h"
#include "core/time/MonoManager.h"
#include "data/DataTableSystem.h"
#include "engine/loop/Time.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Objects.h"

namespace Ashvane {

void Bullet::Initialize(IDamageMaker& maker, Engine::Vector3 position, Engine::Quaternion rotation,
                        const BulletOrder& order, Engine::Transform* followTarget) {
    m_Flies = true;
    m_Order = order;
    m_Maker = &maker;
    m_Variables = &order.Variables->Copy();
    TakePose(position, rotation, followTarget);
    const BulletDescriptor& descriptor = Descriptor();
    // The handlers receive this bullet, so its order, maker, variables and pose are set before
    // they are created.
    m_Mode = &descriptor.Mode->CreateHandler(*this);
    m_Movement = &descriptor.Movement->CreateHandler(*this);
    m_TargetLayer = TargetDetect::GetTargetLayer(maker, order.TargetFilter);
    if (descriptor.WillDestroyWhenHitWall) m_TargetLayer |= LayerDefine::Pillar().Mask;
    TakeShape();
    m_Timer = 0;
    m_DelayTimer = descriptor.ActiveDelay;
    // -1 means no shake. A delay of 0 still shakes, because the first active step takes the timer
    // below zero.
    m_CameraShakeTimer = descriptor.UseCameraShake ? descriptor.CameraShakeDelay : -1;
    MonoManager::Instance().RegisterFixedUpdate(Engine::Bind<&Bullet::ManualFixedUpdate>(*this));
    for (const auto& feature : descriptor.Features) m_Features.push_back(feature.get());
    // An index stays usable if a callback attaches a feature and the vector grows, where an
    // iterator might not.
    for (std::size_t i = 0; i < m_Features.size(); i++) m_Features[i]->OnBulletCreate(*this);
    if (m_DelayTimer <= 0) Activate();
}

void Bullet::TakePose(Engine::Vector3 position, Engine::Quaternion rotation, Engine::Transform* followTarget) {
    const Engine::Vector3 scale = Engine::Vector3{1, 1, 1} * Scale();
    if (followTarget != nullptr) {
        // The follower takes over the pose, so the start is passed as an offset: position (5, 0,
        // 2) and target (3, 0, 2) give (2, 0, 0).
        m_Follower = TransformFollowerExtension::Follow(&GetTransform(), followTarget,
                                                        {.LocalPosition = position - followTarget->Position(),
                                                         .LocalScale = scale,
                                                         .UpdateMode = TransformFollower::Mode::PositionAndRotation});
    } else {
        GetTransform().SetPose(position, rotation);
        GetTransform().SetLocalScale(scale);
    }
}

// A pooled bullet keeps its collider when it is used for the same descriptor again.
void Bullet::TakeShape() {
    if (m_Collider && m_ShapeOf == m_Order.Descriptor.Id()) return;
    // Removed at once, so that the old shape can't register hits beside the new one.
    if (m_Collider) Engine::DestroyNow(*m_Collider);
    m_Collider = &Trigger().AttachTrigger(Object());
    m_ShapeOf = m_Order.Descriptor.Id();
}

// The first detection may already hit something and end this bullet.
void Bullet::Activate() {
    // Ending the bullet clears m_Features and the handlers; the lease then tests false and stops
    // the loop.
    const Engine::Lease<Bullet> run = this;
    m_Mode->Active();
    for (std::size_t i = 0; run && i < m_Features.size(); i++) m_Features[i]->OnBulletActive(*this);
}

void Bullet::ManualFixedUpdate() {
    if (!IsLoaded()) return DestroySelf(false);
    const float step = Engine::Time::FixedStep();
    // An effect is due if its delay lies after `before` and not after m_Timer. With steps of 0.02,
    // the first covers everything up to 0.02, including a delay of 0, and the second covers 0.02
    // to 0.04, so none starts twice.
    const float before = m_Timer > 0 ? m_Timer : -std::numeric_limits<float>::infinity();
    m_Timer += step;
    // Comes before the delay check, since effects count from the emission and also start while the
    // bullet is inactive.
    StartDueEffects(before);
    if (m_DelayTimer > 0) {
        m_DelayTimer -= step;
        if (m_DelayTimer <= 0) Activate();
        // Movement starts with the next step. Activate may also have ended the bullet, which
        // leaves no handlers to call.
        return;
    }
    if (m_CameraShakeTimer >= 0) {
        m_CameraShakeTimer -= step;
        const BulletDescriptor& descriptor = Descriptor();
        if (m_CameraShakeTimer < 0) {
            SystemController::CameraSystem->SetCameraDistance(descriptor.CameraShake, {}, descriptor.CameraOffsetType);
        }
    }
    if (!m_Mode->IsAlive()) return DestroySelf(true);
    m_Movement->Update(step);
    // The mode runs after the movement, so it sees the new position, and nothing here touches the
    // bullet afterwards.
    m_Mode->Update(step);
}

void Bullet::AttachFeature(const BulletFeature& feature) {
    m_Features.push_back(&feature);
    feature.OnBulletCreate(*this);
    // A feature attached after the activation catches up here; an earlier one is called by
    // Activate.
    if (m_DelayTimer <= 0) feature.OnBulletActive(*this);
}

DamageInfo Bullet::CreateDamageInfo(float damage) {
    DamageInfo info{m_Order};
    info.DamageCreator = this;
    info.DamageMaterial = Descriptor().MaterialAsMaker;
    info.Damage = damage;
    info.SourcePosition = Position();
    return info;
}

Tables::BodyMaterial Bullet::Material() const {
    return IsLoaded() ? Descriptor().MaterialAsTaker : Tables::BodyMaterial::None;
}

bool Bullet::IsReflectedBy(const DamageResult& result) const {
    return Descriptor().CanBeReflectByHit && DamageTagExtension::HasTag(result.DamageTag, Ashvane::DamageTag::Reflect);
}

bool Bullet::CanTakeDamage(DamageResult& result) {
    const int hero = LayerDefine::Player().Index;
    // Once the maker is destroyed, its layer can't be tested, and the bullet can be hit like any
    // other that isn't the hero's.
    if (!m_Flies || !IsLoaded() || (m_Maker && m_Maker->Layer() == hero)) return false;
    if (!result.DamageMaker || result.DamageMaker->Layer() != hero) return false;
    return IsReflectedBy(result) || Descriptor().CanBeDestroyByHit;
}

void Bullet::TakeDamage(DamageResult& result) {
    // Reflection takes precedence when a bullet could be both reflected and destroyed.
    if (IsReflectedBy(result)) {
        if (result.DamageMaker) Reflect(*result.DamageMaker);
    } else if (Descriptor().CanBeDestroyByHit) {
        DestroySelf(true);
    }
}

void Bullet::Reflect(IDamageMaker& damageMaker) {
    const Engine::Lease<Bullet> run = this;
    const float power = damageMaker.ParryBullet();
    if (!run) return;  // an ability that answers the reflection has ended this bullet
    float damage = 0;
    // A Damage of 10 and a power of 1.5 give 15. The change stays in this bullet's own copy, which
    // the new order then passes on.
    if (m_Variables->GetByName("Damage", damage)) m_Variables->SetByName("Damage", damage * power);
    // OnHit stays empty, so the listener of the first order isn't called for targets of the
    // reflected bullet.
    BulletOrder order{{.DamageType = DamageType::Reflect,
                       .GodType = Tables::GodType::Athena,
                       .PowerToPlayer = 0,
                       .RetreatSpeed = m_Order.RetreatSpeed,
                       .RetreatAbsolute = m_Order.RetreatAbsolute}};
    order.Creator = m_Order.Creator;
    order.TargetFilter = TargetFilter::Monster;
    order.Scale = m_Order.Scale;
    order.Descriptor = m_Order.Descriptor;
    order.Variables = m_Variables;
    // Emitted before this bullet ends, because Dispose gives back the variables that the new order
    // refers to.
    Bullet* const back = SystemController::BulletSystem->EmitBullet(
        damageMaker, Position(), Engine::LookRotation(-GetTransform().Forward()), order);
    if (back != nullptr) {
        const Tables::Global& global = Table().GetKeyValue_Global();
        back->Movement().SetSpeedMultiplier(global.ReflectMoveSpeeMultiplier);
    }
    if (run) DestroySelf(false);
}

void Bullet::DestroySelf(bool playDestroyVFX) {
    if (!std::exchange(m_Flies, false)) return;
    EndEffects(false);
    // Needs the descriptor, which Dispose clears, so it comes before the return to the pool.
    // Without the effect, the destroy sound still plays.
    ShowEnd(playDestroyVFX);
    ReturnToPool();
}

void Bullet::Vanish() {
    if (!std::exchange(m_Flies, false)) return;
    EndEffects(true);
    ReturnToPool();
}

void Bullet::ReturnToPool() {
    OnDestroyListener.Invoke();
    // Cleared so that the next bullet in this object doesn't call the listeners of this one.
    OnDestroyListener.Clear();
    SystemController::BulletSystem->Destroy(*this);
}

// Undoes Initialize, but keeps m_Collider and m_ShapeOf so that TakeShape can reuse the shape.
void Bullet::Dispose() {
    MonoManager::Instance().UnRegisterFixedUpdate(Engine::Bind<&Bullet::ManualFixedUpdate>(*this));
    if (m_Follower) m_Follower->Stop();
    m_Features.clear();
    std::exchange(m_Mode, nullptr)->Release();
    std::exchange(m_Movement, nullptr)->Release();
    ObjectPool<VariableContainer>::Release(std::exchange(m_Variables, nullptr));
    m_Order = {};
    m_Maker = nullptr;
    m_TargetLayer = 0;
}

}  // namespace Ashvane
