/*
 * Begins the chosen skill and then waits for events: a hit sets a variable, the end of a skill
 * finishes the task, and stopping ends the listening.
 */
#include "battle/tasks/AttackTask.h"

#include "abilities/SkillDirector.h"

namespace Ashvane {

void AttackTask::Execute() {
    Halt();
    Attacking.Set(true);
    AbilityHit.Set(false);
    AttackPosition.Set(Self()->Position());
    const SkillAbility* const skill = FindSkill();
    if (skill == nullptr || !Self()->SkillDirector().Begin(*skill, Self()->Forward())) return End(false);
    // Bound only after Begin has succeeded, so an OnEnd raised during Begin can't finish this
    // task.
    Self()->SkillDirector().OnEnd += m_Listeners.Bind<&AttackTask::OnAttackEnd>(*this);
    EventDispatcher<GameEvent::AbilityHit>::AddListener(m_Listeners.Bind<&AttackTask::OnHit>(*this));
}

void AttackTask::Stop() {
    Attacking.Set(false);
    m_Listeners.End();
}

}  // namespace Ashvane
