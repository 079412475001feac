// How actors are born, die and rise again.

#include "abilities/AbilityDirector.h"
#include "actors/Actor.h"
#include "actors/AnimationDefinition.h"
#include "actors/AnimatorDirector.h"
#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "effects/VFXSystem.h"

namespace Ashvane {

using AnimationDefinition::State;

Actor::Birth Actor::Born(Engine::Vector3 position, std::optional<float> EularY, bool, bool) {
    // Comes first, because OnEnable registers the listener that ends the birth when the Born
    // animation is over.
    Object().SetActive(true);
    AddTag(ActorTag::Birth);
    SetPosition(position);
    // Without an angle the actor keeps the rotation it had.
    if (EularY) SetRotation(Engine::FromEuler({0, *EularY, 0}));
    m_Animator->Play(State::Born);
    FillLife();
    OnBornBegin.Invoke();
    return {};
}

void Actor::FillLife() {
    m_Dead = false;
    m_Attribute.SetValue(AttributeType::CurrentHealth, m_Attribute.GetValue(AttributeType::MaxHealth));
    // A MaxReliveCount of 1 lets the actor rise once, so its second death is final.
    m_Attribute.SetValue(AttributeType::LeftReliveCount, m_Attribute.GetValue(AttributeType::MaxReliveCount));
}

void Actor::Internal_OnBornEnd() {
    RemoveTag(ActorTag::Birth);
    OnBornEnd.Invoke();
}

void Actor::ForceDie(bool triggerComboKill) {
    // Marking the death before anything else makes a nested or repeated call return here, so the
    // event is raised once per death.
    if (std::exchange(m_Dead, true)) return;
    m_Attribute.SetValue(AttributeType::CurrentHealth, 0);
    OnDeadAnimationBegin.Invoke(*this, triggerComboKill);
    // Added before the animation changes. If the death breaks off a relive, the shared bits count
    // 1, then 2, and back to 1 when the relive ends, so the actor stays restricted.
    AddTag(ActorTag::Death);
    m_Animator->Play(State::Death);
}

void Actor::Internal_OnDeadEnd() {
    OnDeadAnimationEnd.Invoke(*this);
    const float left = m_Attribute.GetValue(AttributeType::LeftReliveCount);
    if (left <= 0) return Internal_OnRealDead();
    // With 1 life left the count drops to 0 and the actor rises; the next death finds 0 and takes
    // the branch above.
    m_Attribute.SetValue(AttributeType::LeftReliveCount, left - 1);
    Relive();
}

void Actor::Relive() {
    m_Dead = false;
    const std::string effect(SystemController::DataTableSystem->Table().GetKeyValue_Global().ReliveVFX);
    Engine::Detach(SystemController::VFXSystem->GetInstance(effect, Position(), {}, 1));
    RemoveTag(ActorTag::Death);
    m_Animator->Play(State::Relive);
    AddTag(ActorTag::Relive);
    OnReBornBegin.Invoke();
}

void Actor::Internal_OnReliveEnd() {
    // Filling the health of a dying actor would make IsAlive true again.
    if (!m_Dead) {  // a death may have broken it off
        m_Attribute.SetValue(AttributeType::CurrentHealth, m_Attribute.GetValue(AttributeType::MaxHealth));
    }
    RemoveTag(ActorTag::Relive);
    OnReBornEnd.Invoke();
}

void Actor::Internal_OnRealDead() {
    RemoveTag(ActorTag::Death);
    m_AbilityDirector->Destroy();
    OnRealDead.Invoke(*this);
}

}  // namespace Ashvane
