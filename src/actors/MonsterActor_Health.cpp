// The monster's shield and health, and how they are shown.

#include "actors/ActorConfiguration.h"
#include "actors/AnimationDefinition.h"
#include "actors/AnimatorDirector.h"
#include "actors/GameEvents.h"
#include "actors/MonsterActor.h"
#include "core/assets/AddressDefine.h"
#include "core/assets/AddressableComponentPool.h"
#include "core/systems/SystemController.h"
#include "core/time/Timer.h"
#include "core/time/TransformFollower.h"
#include "data/DataTableSystem.h"
#include "effects/ShaderDefine.h"
#include "effects/VFXInstance.h"
#include "effects/VFXSystem.h"
#include "engine/animation/Animator.h"
#include "engine/behaviour/TreeAsset.h"
#include "engine/render/Material.h"
#include "levels/MonsterDeathEfGenerator.h"
#include "ui/BloodElement.h"
#include "ui/DamageCanvas.h"
#include "ui/DynamicCanvasSystem.h"

namespace Ashvane {

Tables::BodyMaterial MonsterActor::Material() const {
    return Shielded() ? Tables::BodyMaterial::Shield : m_MonsterConfig->Material;
}

// A hit goes either to the shield or to the health, never to both. The bars are updated after the
// subtraction, so that they show the new values. Even a hit that the shield takes up brings the
// monster into battle.
void MonsterActor::ProcessDamage(DamageResult& result) {
    if (Shielded()) {
        DamageShield(result);
    } else {
        Actor::ProcessDamage(result);
        if (IsBoss()) UpdateBossBar();
    }
    if (!IsBoss()) UpdateBlood();
    ForceEnterBattle();
}

// Damage beyond what is left of the shield is lost.
void MonsterActor::DamageShield(DamageResult& result) {
    // The cast gives null if there is no maker or if it isn't an actor. The damage then gets no
    // addition.
    if (const auto* const maker = dynamic_cast<const Actor*>(result.DamageMaker.Get())) {
        result.Damage += result.Damage * maker->Attribute().GetValue(AttributeType::DamageToShieldAddition);
    }
    // Damage 10 with an addition of 0.25 makes 12.5, which rounds to the even number 12. A shield
    // of 5 falls to -7 and breaks. The rounded damage stays in `result` for the caller.
    result.Damage = Engine::RoundHalfEven(result.Damage);
    m_ShieldHp -= result.Damage;
    // `ProcessDamage` comes here only while the shield holds, so a shield breaks once.
    if (!Shielded()) BreakShield();
}

void MonsterActor::BreakShield() {
    DamageCanvas().ShowEffect(DamageCanvas::EffectType::ShieldBreak);
    // The offset from the monster to its hit position is measured now, at the moment of the break.
    const TransformFollower::Params params{
        .LocalPosition = SlotPoint().GetSlotPosition(TransformSlot::HitPosition) - Position(),
        .LocalRotation = Rotation(),
        .UpdateMode = TransformFollower::Mode::Position};
    // `params` is captured by value, so that it stays valid even if the effect arrives after this
    // method has returned.
    const auto follow = [this, params](VFXInstance& effect) {
        TransformFollowerExtension::Follow(&effect.GetTransform(), &GetTransform(), params);
    };
    const std::string effect(Table().GetKeyValue_Global().ShieldBrokenVFX);
    SystemController::VFXSystem->CreateInstance(effect, Engine::BindClosure(*this, follow));
    // Replaces the outline that `Born` gave the elite.
    SetOutline({0, 0, 0, 1});
}

void MonsterActor::SetOutline(Engine::Color color) {
    for (const auto& material : Materials) {
        if (material) material->Set(ShaderDefine::OutlineColor, color);
    }
}

void MonsterActor::ProcessToHurt(const DamageResult& result) {
    // A shielded monster, or one whose row forbids interruption, only plays the struck animation
    // and skips the base class's reaction.
    if (!Shielded() && m_MonsterConfig->CanBeInterrupt) return Actor::ProcessToHurt(result);
    Animator().Animator().SetTrigger(AnimationDefinition::Parameter::Struck);
}

void MonsterActor::ProcessToRetreat(const DamageResult& result) {
    if (m_MonsterConfig->CanBeRetreated) Actor::ProcessToRetreat(result);
}

void MonsterActor::ForceDie(bool triggerComboKill) {
    if (m_Dead) return;
    SendTreeEvent("DeadBegin");
    if (m_BloodElement) m_BloodElement->End();
    // With a delay of 0 or less the smoke appears at once, without a timer.
    if (Configuration().SmokeDelay > 0) {
        Timer::DelayAction(Configuration().SmokeDelay, Engine::Bind<&MonsterActor::GoUpInSmoke>(*this));
    } else {
        GoUpInSmoke();
    }
    // The monster may be killed while its shield holds. If the rest stayed, `Shielded()` would
    // remain true, and `OnBloodElementArrived` would keep a bar that arrives after the death.
    m_ShieldHp = 0;
    SetSolid(false);
    Actor::ForceDie(triggerComboKill);
}

void MonsterActor::GoUpInSmoke() const {
    MonsterDeathEfGenerator::GenerateEf(BodyType(), SlotPoint().GetSlotPosition(TransformSlot::HitPosition));
}

void MonsterActor::Internal_OnDeadEnd() {
    Actor::Internal_OnDeadEnd();
    // Read after the base method, so that a life which begins there makes the monster solid again.
    SetSolid(!m_Dead);  // it may have a life left
}

void MonsterActor::Internal_OnRealDead() {
    SendTreeEvent("DeadEnd");
    Actor::Internal_OnRealDead();
}

void MonsterActor::OnDestroy() {
    Actor::OnDestroy();
    AddressableUtility::Release(m_Logic);
    // The default event has `Active` false, which hides the boss's bar.
    if (IsBoss()) EventDispatcher<GameEvent::BossBloodActiveEvent>::Invoke({});
    if (!m_BloodElement) return;
    m_BloodElement->Release();
    AddressableComponentPool<BloodElement>::Release(m_BloodElement.Get());
}

void MonsterActor::OnAttributeChanged(const AttributeChangeInfo& info) {
    // Losses are left out here, because `ProcessDamage` updates the bars for them.
    const bool isHealed = info.AttributeType == AttributeType::CurrentHealth && info.NewValue > info.OldValue;
    if (isHealed) IsBoss() ? UpdateBossBar() : UpdateBlood();
}

float MonsterActor::HealthShare() const {
    // Needs a maximum above 0. Health 30 of 120 gives 0.25.
    return Attribute().GetValue(AttributeType::CurrentHealth) / Attribute().GetValue(AttributeType::MaxHealth);
}

void MonsterActor::UpdateBossBar() const { EventDispatcher<GameEvent::BossBloodUpdateEvent>::Invoke({HealthShare()}); }

void MonsterActor::UpdateBlood() {
    // `std::exchange` sets the flag and returns its old value, so only the first call requests a
    // bar. Calls made while it loads change nothing, and the arrival draws the values of that
    // moment.
    if (std::exchange(m_HasBloodElement, true)) return UpdateBloodElement();
    AddressableComponentPool<BloodElement>::GetGameObject(
        AddressDefine::BloodElement, SystemController::DynamicCanvasSystem->GetDynamicCanvasRectTransform(),
        Engine::Bind<&MonsterActor::OnBloodElementArrived>(*this));
}

void MonsterActor::OnBloodElementArrived(BloodElement* element) {
    // The monster died before its bar came, so the bar goes straight back to the pool.
    if (!Shielded() && !IsAlive()) {
        return AddressableComponentPool<BloodElement>::Release(element);
    }
    element->GetTransform().SetSiblingIndex(0);  // drawn behind the other health bars
    m_BloodElement = element;
    m_BloodElement->SetInformation(*SlotPoint().GetSlotTransform(TransformSlot::Tip), m_Elite, BodyType());
    UpdateBloodElement();
}

void MonsterActor::UpdateBloodElement() {
    if (!m_BloodElement) return;
    // A shield above 0 was filled from `EliteShield`, so the divisor isn't 0. What is left, 30 of
    // 40, shows as 0.75.
    if (Shielded()) return m_BloodElement->RefreshHp(m_ShieldHp / float(m_MonsterConfig->EliteShield), true);
    m_BloodElement->RefreshHp(HealthShare(), false);
}

}  // namespace Ashvane
