/*
 * Runs the hero's dash as an ability and counts its charges. Initialize has to come first, since
 * it creates the ability handler. Dash then spends a charge, gives the hero a protecting tag and
 * begins the skill; the ability's SkillEnd signal leads to EndDash, which takes the tag away and
 * lets the cool-down run. Clear undoes the registrations of Initialize and ends a running dash
 * itself.
 */
#include "abilities/DashDirector.h"

#include "abilities/AbilityDescriptor.h"
#include "abilities/AbilityDirector.h"
#include "abilities/AbilityTag.h"
#include "abilities/DashAgent.h"
#include "abilities/SkillDirector.h"
#include "actors/PlayerActor.h"
#include "data/DataTableSystem.h"

namespace Ashvane {

float DashDirector::CoolDown() { return Table().GetKeyValue_Global().DashCooldown; }
// The attribute is a float, so a fraction is cut: 2.9 gives 2 charges.
int DashDirector::MaxCount() const { return int(m_Actor.Attribute().GetValue(AttributeType::MaxDashCount)); }
void DashDirector::SetMaxCount(int count) { m_Actor.Attribute().SetValue(AttributeType::MaxDashCount, float(count)); }
float DashDirector::Multiplier() const { return m_Actor.Attribute().GetValue(AttributeType::DashDistanceMultiplier); }
void DashDirector::SetMultiplier(float multiplier) {
    m_Actor.Attribute().SetValue(AttributeType::DashDistanceMultiplier, multiplier);
}

void DashDirector::Initialize(bool canTriggerByHold, int abilityID, int maxCount) {
    m_CanTriggerByHold = canTriggerByHold;
    m_Counter = 0;
    SetMultiplier(1);
    SetMaxCount(maxCount);
    m_AbilityHandler =
        m_Actor.AbilityDirector().CreateHandler({.ID = abilityID, .SkillType = Tables::SkillType::Dash}, &m_Actor);
    m_AbilityHandler.Acquire();
    // Read before the change listener is added, because Distance multiplies this value: a basic
    // distance of 4 with a multiplier of 1.5 gives the ability 6.
    m_AbilityHandler.GetSourceVariable(DashDistance, m_BasicDistance);
    m_Actor.Attribute().OnAttributeChange += Engine::Bind<&DashDirector::OnAttributeChange>(*this);
    m_AbilityHandler.RegisterSignal(AbilitySignal::SkillEnd, Engine::Bind<&DashDirector::EndDash>(*this));
    m_Timer.Stop(true);
    m_Timer.SetDuration(CoolDown());
}

void DashDirector::Clear() {
    m_Actor.Attribute().OnAttributeChange -= Engine::Bind<&DashDirector::OnAttributeChange>(*this);
    m_AbilityHandler.UnRegisterSignal(AbilitySignal::SkillEnd, Engine::Bind<&DashDirector::EndDash>(*this));
    m_AbilityHandler = {};
    DashAgent::Stop(m_Actor);
    // The signal is no longer registered, so EndDash has to be called here. It starts or resumes
    // the timer, which is therefore stopped last.
    if (m_IsDashing) EndDash();
    m_Timer.Stop(false);
}

void DashDirector::Interrupt() {
    if (m_IsDashing) m_AbilityHandler.InterruptSkill();
}

void DashDirector::OnAttributeChange(const AttributeChangeInfo& change) {
    if (change.AttributeType == AttributeType::DashDistanceMultiplier) {
        m_AbilityHandler.SetVariable(DashDistance, Distance());
    }
}

bool DashDirector::Dash(Engine::Vector3 direction) {
    if (!m_AbilityHandler.IsSkill() || m_Actor.HasAllTag(ActorTag::SilenceAbility) || m_Counter >= MaxCount()) {
        return false;
    }
    m_Counter++;
    if (direction == Engine::Vector3()) {
        direction = m_Actor.Forward();
    } else {
        direction = Normalize(direction);
        m_Actor.SetForward(direction);
    }
    // The dash doesn't interrupt a skill that hasn't struck yet.
    if (m_Actor.SkillDirector().CurrentStage() != SkillStage::Preparing) m_Actor.SkillDirector().Interrupt();
    // A dash that reflects hits has to be hit, so it doesn't make the hero transparent.
    const bool reflects = DamageTagExtension::HasTag(m_AbilityHandler.Tag().DamageTag(), DamageTag::Reflect);
    const ActorTag protection = reflects ? ActorTag::None : ActorTag::Transparency;
    m_Actor.AddTag(protection);
    m_AbilityHandler.InterruptSkill();  // the previous dash, whose protection ends with it
    // Set only now, because EndDash removes the tag stored here, and during the interruption that
    // must still be the tag of the previous dash.
    m_Protection = protection;
    m_AbilityHandler.BeginSkill();
    OnDashBegin.Invoke(direction);
    m_IsDashing = true;
    if (m_Timer.IsTicking()) m_Timer.Pause();
    return true;
}

void DashDirector::EndDash() {
    m_IsDashing = false;
    m_Actor.RemoveTag(std::exchange(m_Protection, ActorTag::None));
    OnDashEnd.Invoke();
    // With a cool-down of 2 seconds, a dash that begins 0.5 seconds after the first one ended
    // leaves 1.5 seconds to run once it ends too.
    m_Timer.IsPausing() ? m_Timer.Resume() : m_Timer.Start();
}

}  // namespace Ashvane
