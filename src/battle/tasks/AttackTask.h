#pragma once

#include "abilities/GameEvents.h"
#include "battle/tasks/MonsterMoveTask.h"
#include "engine/base/ListenerGroup.h"

namespace Ashvane {

// Uses one of the monster's skills, and lasts until the skill ends. The derived tasks choose the skill.
class AttackTask : public MonsterMoveTask, public Engine::Tracked {
public:
    Engine::Bound<bool> AbilityHit;                 // an ability of any actor has hit something meanwhile
    Engine::Bound<bool> Attacking;                  // true until the skill ends
    Engine::Bound<Engine::Vector3> AttackPosition;  // the monster's position at the begin

protected:
    virtual const SkillAbility* FindSkill() const = 0;  // none when the monster lacks the skill; the task then fails

private:
    void Execute() override;
    void Stop() override;
    void OnHit(const GameEvent::AbilityHit&) { AbilityHit.Set(true); }
    void OnAttackEnd(const SkillAbility&) { End(true); }

    Engine::ListenerGroup m_Listeners;
};

}  // namespace Ashvane

DESCRIBE(Ashvane::AttackTask, (Ashvane::MonsterMoveTask), AbilityHit, Attacking, AttackPosition);
