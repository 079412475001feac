// How actors are born, die and rise again.

#include "abilities/AbilityDirector.h"
#include "abilities/DashAgent.h"
#include "abilities/SkillDirector.h"
#include "actors/Actor.h"
#include "actors/AnimationDefinition.h"
#include "actors/AnimatorDirector.h"
#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "effects/VFXSystem.h"

namespace Ashvane {

using AnimationDefinition::State;

void Actor::HoldLifeTag(Ashvane::ActorTag tag) {
    AddTag(tag);
    m_LifeTags++;
}

void Actor::DropLifeTag(Ashvane::ActorTag tag) {
    if (m_LifeTags == 0) return;
    RemoveTag(tag);
    m_LifeTags--;
}

void Actor::BeginLife() {
    m_Dead = false;
    while (m_LifeTags > 0) DropLifeTag(ActorTag::Death);  // Birth, Death and Relive are the same flags
}

Actor::Birth Actor::Born(Engine::Vector3 position, std::optional<float> EularY, bool, bool) {
    Object().SetActive(true);
    BeginLife();
    SetPosition(position);
    if (EularY) SetRotation(Engine::FromEuler({0, *EularY, 0}));
    // Play before the tag is held: this ends the present state, and the end of a birth or relive removes a tag.
    m_Animator->Play(State::Born);
    HoldLifeTag(ActorTag::Birth);
    FillLife();
    OnBornBegin.Invoke();
    return {};
}

void Actor::FillLife() {
    m_Attribute.SetValue(AttributeType::CurrentHealth, m_Attribute.GetValue(AttributeType::MaxHealth));
    m_Attribute.SetValue(AttributeType::LeftReliveCount, m_Attribute.GetValue(AttributeType::MaxReliveCount));
}

void Actor::Internal_OnBornEnd() {
    DropLifeTag(ActorTag::Birth);
    OnBornEnd.Invoke();
}

void Actor::ForceDie(bool triggerComboKill) {
    if (std::exchange(m_Dead, true)) return;
    m_Attribute.SetValue(AttributeType::CurrentHealth, 0);
    OnDeadAnimationBegin.Invoke(*this, triggerComboKill);
    HoldLifeTag(ActorTag::Death);
    m_SkillDirector->Interrupt();  // otherwise the skill would go on and hide the death animation
    DashAgent::Stop(*this);
    m_Animator->Play(State::Death);
}

void Actor::Internal_OnDeadEnd() {
    if (!m_Dead) return;  // the actor has been born again meanwhile
    OnDeadAnimationEnd.Invoke(*this);
    const float left = m_Attribute.GetValue(AttributeType::LeftReliveCount);
    if (left <= 0) return Internal_OnRealDead();
    m_Attribute.SetValue(AttributeType::LeftReliveCount, left - 1);
    Relive();
}

void Actor::Relive() {
    m_Dead = false;
    const std::string effect(Table().GetKeyValue_Global().ReliveVFX);
    Engine::Detach(SystemController::VFXSystem->GetInstance(effect, Position(), {}, 1));
    DropLifeTag(ActorTag::Death);
    m_Animator->Play(State::Relive);
    HoldLifeTag(ActorTag::Relive);
    OnReBornBegin.Invoke();
}

void Actor::Internal_OnReliveEnd() {
    if (!m_Dead) {  // the actor may have died while rising
        m_Attribute.SetValue(AttributeType::CurrentHealth, m_Attribute.GetValue(AttributeType::MaxHealth));
    }
    DropLifeTag(ActorTag::Relive);
    OnReBornEnd.Invoke();
}

void Actor::Internal_OnRealDead() {
    DropLifeTag(ActorTag::Death);
    m_AbilityDirector->Destroy();
    OnRealDead.Invoke(*this);
}

}  // namespace Ashvane
