// How actors take hits.

#include "abilities/SkillDirector.h"
#include "actors/Actor.h"
#include "actors/ActorConfiguration.h"
#include "actors/AnimationDefinition.h"
#include "actors/AnimatorDirector.h"
#include "actors/FlashDirector.h"
#include "actors/RetreatMotion.h"
#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "engine/base/Random.h"
#include "levels/GameLevelSystem.h"
#include "levels/traps/TrapBase.h"
#include "ui/DamageCanvas.h"

namespace Ashvane {

// Transparent and dead actors can't be hit. `TakeDamage` doesn't repeat this check, so the caller
// has to ask first.
bool Actor::CanTakeDamage(DamageResult&) { return !HasAnyTag(ActorTag::Transparency) && IsAlive(); }

void Actor::TakeDamage(DamageResult& result) {
    // Decided before the listeners run, so a tag that one of them adds no longer averts this hit.
    // `OnTakeDamageBefore` is also told of hits that are then evaded, and what it changes in the
    // result still goes into `ProcessDamage`.
    const bool hurts = CanProcessDamage(result);
    OnTakeDamageBefore.Invoke(result);
    if (!hurts) return;
    ProcessDamage(result);
    OnTakeDamageAfter.Invoke(result);
    m_DamageCanvas->ShowDamage(result);
    m_FlashDirector->Flash(FlashDirector::FlashType::Gethit);
    m_Configuration->PlayRandomHurtAudio();
    if (!IsAlive()) return ProcessToDie(result);
    ProcessToHurt(result);
    ProcessToRetreat(result);
}

bool Actor::CanProcessDamage(DamageResult&) {
    if (HasAnyTag(ActorTag::Unbeatable)) return false;
    // The attribute is a share: at 0.25, a roll of 0.6 lets the hit through and a roll of 0.1
    // evades it.
    if (Engine::Random::Float(0, 1) > m_Attribute.GetValue(AttributeType::EvadeProbability)) return true;
    m_DamageCanvas->ShowEffect(DamageCanvas::EffectType::Evade);
    return false;
}

void Actor::ProcessDamage(DamageResult& result) {
    const IDamageMaker* const maker = result.DamageMaker.Get();
    // Stays 0 when the maker is neither an actor nor a trap, or is null, because the cast of a
    // null pointer gives null.
    float mitigation = 0;
    if (dynamic_cast<const Actor*>(maker) != nullptr) {
        mitigation = m_Attribute.GetValue(AttributeType::MitigateOfActor);
    } else if (dynamic_cast<const TrapBase*>(maker) != nullptr) {
        mitigation = m_Attribute.GetValue(AttributeType::MitigateOfTrap);
    }
    // A hit costs at least 1 point of health.
    result.Damage = std::max(Engine::RoundHalfEven(result.Damage - result.Damage * mitigation), 1.0f);
    // The result now holds the reduced damage, which the later listeners and the canvas get: 10
    // with a mitigation of 0.25 gives 7.5, rounded to 8. `SetValue` keeps the health from falling
    // below 0.
    m_Attribute.SetValue(AttributeType::CurrentHealth,
                         m_Attribute.GetValue(AttributeType::CurrentHealth) - result.Damage);
}

void Actor::ProcessToHurt(const DamageResult& result) {
    if (m_SkillDirector->CurrentStage() == SkillStage::Acting) return;  // hits don't interrupt a skill while it acts
    m_SkillDirector->Interrupt();
    m_Animator->Play(AnimationDefinition::State::Hurt);
    OnHurtBegin.Invoke(result);
}

void Actor::ProcessToRetreat(const DamageResult& result) {
    // Reached even if `ProcessToHurt` returned early, so a skill that acts doesn't prevent the
    // knockback.
    if (result.RetreatSpeed <= 0) return;
    Retreat(result.DamageMaker.Get(), result.GetDamageDirection(GetTransform()), result.RetreatSpeed);
}

void Actor::Retreat(IDamageMaker* damageMaker, Engine::Vector3 direction, float speed) {
    RetreatMotion::Begin(*this, damageMaker, direction, speed);
}

float Actor::RetreatCoefficient() const {
    const Tables::Table& table = Table();
    const Tables::Chapter* const chapter = table.ChapterByID.Find(SystemController::GameLevelSystem->CurChapterID);
    return chapter != nullptr ? chapter->RetreatPower * table.GetKeyValue_Global().RetreatValue : 0;
}

void Actor::AddToAttribute(AttributeType attribute, float addition) {
    const bool wasAlive = IsAlive();
    // Starts from the base value, since `GetValue` would make the modifiers permanent: with a base
    // of 100 and a modifier of 20, adding 10 stores 110, not 130.
    m_Attribute.SetValue(attribute, m_Attribute.GetBaseValue(attribute) + addition);
    if (!wasAlive || IsAlive()) return;
    DamageResult cost;
    cost.RetreatAbsolute = true;  // the actor falls backwards
    ProcessToDie(cost);
}

void Actor::ProcessToDie(const DamageResult& result) {
    ForceDie(result.TriggerComboKill);
    m_Configuration->PlayRandomDeathAudio();
    m_Configuration->PlayDeathSpeedLine(*this, result.GetDamageDirection(GetTransform()));
}

}  // namespace Ashvane
