#include "abilities/SkillDirector.h"

#include <algorithm>

#include "abilities/AbilityDirector.h"
#include "actors/Actor.h"
#include "actors/AnimatorDirector.h"

namespace Ashvane {

using Engine::Bind;

SkillDirector::SkillDirector(Actor& owner) : m_Owner(owner) {
    owner.AbilityDirector().OnAbilityDeprive += Bind<&SkillDirector::OnAbilityDeprive>(*this);
}

SkillAbility SkillDirector::Acquire(int skillID, Tables::GodType godType, const IAbilityBehaviour* giver) {
    SkillAbility skill(skillID, godType);
    AbilityDirector& abilities = m_Owner.AbilityDirector();
    if (!skill.IsValid() || abilities.IsClearing()) return {};
    skill.Acquire(abilities, giver);
    return m_Skills.emplace_back(skill);
}

void SkillDirector::Deprive(int skillID) {
    const auto deprived =
        std::ranges::stable_partition(m_Skills, [&](const auto& skill) { return skill.ID != skillID; });
    std::vector<SkillAbility> skills(deprived.begin(), deprived.end());
    m_Skills.erase(deprived.begin(), deprived.end());  // erased first, because listeners may acquire other skills
    for (SkillAbility& skill : skills) skill.Deprive();
}

// A running skill that is deprived raises no signal of its end, so it ends here. An actor that loses all abilities is
// set up anew anyway.
void SkillDirector::OnAbilityDeprive(IAbilityBehaviour& ability) {
    const bool isRunning = m_CurrentSkill.IsValid() && m_CurrentSkill.Ability().Ability() == &ability;
    if (isRunning && !m_Owner.AbilityDirector().IsClearing()) End();
}

bool SkillDirector::Begin(const SkillAbility& skill, Engine::Vector3 direction) {
    // The actor would wait for ever for the end of anything else.
    if (!skill.Ability().IsSkill() || m_Owner.HasAnyTag(ActorTag::SilenceAbility)) return false;
    Interrupt();
    if (IsExecutingSkill()) return false;  // a listener to the end has begun another skill
    m_Owner.SetForward(direction);
    m_Begun++;
    m_CurrentSkill = skill;
    m_CurrentStage = SkillStage::Preparing;
    m_CurrentSkill.Ability().BeginSkill();
    Listen(m_CurrentSkill.Ability());
    return true;
}

void SkillDirector::Listen(const AbilityHandler& ability) {
    ability.RegisterSignal(AbilitySignal::SkillActingBegin, Bind<&SkillDirector::BeginToAct>(*this));
    ability.RegisterSignal(AbilitySignal::SkillActingEnd, Bind<&SkillDirector::EndToAct>(*this));
    ability.RegisterSignal(AbilitySignal::SkillEnd, Bind<&SkillDirector::End>(*this));
}

void SkillDirector::StopListening(const AbilityHandler& ability) {
    ability.UnRegisterSignal(AbilitySignal::SkillActingBegin, Bind<&SkillDirector::BeginToAct>(*this));
    ability.UnRegisterSignal(AbilitySignal::SkillActingEnd, Bind<&SkillDirector::EndToAct>(*this));
    ability.UnRegisterSignal(AbilitySignal::SkillEnd, Bind<&SkillDirector::End>(*this));
}

// A listener may end the skill or begin another one; then this one changes nothing more. The same holds for `End`.
void SkillDirector::BeginToAct() {
    const int begun = m_Begun;
    OnImpact.Invoke(SkillAbility(m_CurrentSkill));
    if (m_Begun != begun || m_CurrentStage != SkillStage::Preparing) return;
    m_CurrentStage = SkillStage::Acting;
    m_Owner.Animator().EnableOverrideLayer();
}

void SkillDirector::End() {
    const int begun = m_Begun;
    const SkillAbility ended = m_CurrentSkill;
    StopListening(ended.Ability());
    OnEnd.Invoke(ended);
    if (m_Begun != begun) return;
    m_CurrentSkill = {};
    m_CurrentStage = SkillStage::Invalid;
    m_Owner.Animator().DisableOverrideLayer();
}

void SkillDirector::Interrupt() {
    if (!m_CurrentSkill.IsValid()) return;
    const int begun = m_Begun;
    m_CurrentSkill.Ability().InterruptSkill();
    if (m_Begun == begun) End();  // again for most skills, but charged ones don't report their end
}

void SkillDirector::Clear() {
    m_Skills.clear();
    m_CurrentSkill = {};
    m_CurrentStage = SkillStage::Invalid;
}

}  // namespace Ashvane
