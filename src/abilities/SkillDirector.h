#pragma once

#include <vector>

#include "abilities/SkillAbility.h"
#include "actors/Fwd.h"
#include "core/events/NiceDelegate.h"
#include "engine/base/Maths.h"
#include "engine/base/Tracked.h"

namespace Ashvane {

enum class SkillStage { Invalid, Preparing, Acting, Ending };

// The skills of one actor, of which one runs at a time.
class SkillDirector : public Engine::Tracked {
public:
    explicit SkillDirector(Actor& owner) : m_Owner(owner) {}

    NiceDelegate<const SkillAbility&> OnImpact, OnEnd;

    const std::vector<SkillAbility>& Skills() const { return m_Skills; }
    const SkillAbility& CurrentSkill() const { return m_CurrentSkill; }
    SkillStage CurrentStage() const { return m_CurrentStage; }

    SkillAbility Acquire(int skillID, Tables::GodType godType = {}, IAbilityBehaviour* giver = nullptr);
    bool Begin(const SkillAbility& skill, Engine::Vector3 direction);  // false: he can't now
    void Enter(const SkillAbility& skill, SkillStage stage);           // as far as its animation is
    void Interrupt();                                                  // ends the skill that runs
    void Clear();

private:
    Actor& m_Owner;
    std::vector<SkillAbility> m_Skills;
    SkillAbility m_CurrentSkill;
    SkillStage m_CurrentStage = SkillStage::Invalid;
};

}  // namespace Ashvane
