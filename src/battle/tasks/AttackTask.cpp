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
    Self()->SkillDirector().OnEnd += Engine::Bind<&AttackTask::OnAttackEnd>(*this);
    EventDispatcher<GameEvent::AbilityHit>::AddListener(Engine::Bind<&AttackTask::OnHit>(*this));
}

void AttackTask::Stop() {
    Attacking.Set(false);
    EventDispatcher<GameEvent::AbilityHit>::RemoveListener(Engine::Bind<&AttackTask::OnHit>(*this));
    if (Self() != nullptr) Self()->SkillDirector().OnEnd -= Engine::Bind<&AttackTask::OnAttackEnd>(*this);
}

}  // namespace Ashvane
