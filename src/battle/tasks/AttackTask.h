#pragma once

#include "abilities/GameEvents.h"
#include "battle/tasks/MonsterMoveTask.h"

namespace Ashvane {

// Uses one of the monster's skills, and lasts as long as that. The derived tasks say which.
class AttackTask : public MonsterMoveTask, public Engine::Tracked {
public:
    Engine::Bound<bool> AbilityHit;                 // something was hit meanwhile, by whomever
    Engine::Bound<bool> Attacking;                  // until the skill ends
    Engine::Bound<Engine::Vector3> AttackPosition;  // where it stands

protected:
    virtual const SkillAbility* FindSkill() const = 0;  // none: the monster hasn't got it, and the task fails

private:
    void Execute() override;
    void Stop() override;
    void OnHit(const GameEvent::AbilityHit&) { AbilityHit.Set(true); }
    void OnAttackEnd(const SkillAbility&) { End(true); }
};

}  // namespace Ashvane

DESCRIBE(Ashvane::AttackTask, (Ashvane::MonsterMoveTask), AbilityHit, Attacking, AttackPosition);
