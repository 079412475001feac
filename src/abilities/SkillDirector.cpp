#include "abilities/SkillDirector.h"

#include <utility>

#include "actors/Actor.h"
#include "actors/AnimatorDirector.h"
#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"

namespace Ashvane {

SkillAbility::SkillAbility(int id, Tables::GodType godType, AbilityHandler ability)
    : ID(id),
      m_Configuration(SystemController::DataTableSystem->Table().SkillByID.Find(id)),
      m_GodType(godType),
      m_Ability(ability) {}

SkillAbility SkillDirector::Acquire(int skillID, Tables::GodType godType, IAbilityBehaviour*) {
    const SkillAbility skill(skillID, godType);
    if (!skill.IsValid()) return {};
    return m_Skills.emplace_back(skill);
}

bool SkillDirector::Begin(const SkillAbility& skill, Engine::Vector3 direction) {
    if (!skill.IsValid() || m_Owner.HasAnyTag(ActorTag::SilenceAbility)) return false;
    Interrupt();
    m_Owner.SetForward(direction);
    Enter(skill, SkillStage::Preparing);
    return true;
}

void SkillDirector::Enter(const SkillAbility& skill, SkillStage stage) {
    if (stage == SkillStage::Acting) OnImpact.Invoke(skill);
    m_Owner.Animator().EnableOverrideLayer();
    m_CurrentSkill = skill;
    m_CurrentStage = stage;
}

void SkillDirector::Interrupt() {
    if (!m_CurrentSkill.IsValid()) return;
    const SkillAbility ended = std::exchange(m_CurrentSkill, {});
    m_CurrentStage = SkillStage::Invalid;
    m_Owner.Animator().DisableOverrideLayer();
    OnEnd.Invoke(ended);
}

void SkillDirector::Clear() {
    m_Skills.clear();
    m_CurrentSkill = {};
    m_CurrentStage = SkillStage::Invalid;
}

}  // namespace Ashvane
