#pragma once

#include <vector>

#include "abilities/SkillAbility.h"
#include "actors/Fwd.h"
#include "core/events/NiceDelegate.h"
#include "engine/base/Maths.h"
#include "engine/base/Tracked.h"

namespace Ashvane {

enum class SkillStage { Invalid, Preparing, Acting, Ending };  // Invalid: none runs

// The skills of one actor, of which one runs at a time.
class SkillDirector : public Engine::Tracked {
public:
    explicit SkillDirector(Actor& owner);

    NiceDelegate<const SkillAbility&> OnImpact;  // it begins to act
    NiceDelegate<const SkillAbility&> OnEnd;     // after an interruption once more, with no skill

    const std::vector<SkillAbility>& Skills() const { return m_Skills; }
    const SkillAbility& CurrentSkill() const { return m_CurrentSkill; }
    SkillStage CurrentStage() const { return m_CurrentStage; }
    bool IsExecutingSkill() const { return m_CurrentStage != SkillStage::Invalid; }

    SkillAbility Acquire(int skillID, Tables::GodType godType = {}, const IAbilityBehaviour* giver = nullptr);
    void Deprive(int skillID);

    bool Begin(const SkillAbility& skill, Engine::Vector3 direction);  // instead of the one that runs; false: he can't
    void Interrupt();
    void Cast() { m_CurrentSkill.Ability().CastSkill(); }
    void Clear();  // after his abilities

private:
    void BeginToAct();
    void EndToAct() { m_CurrentStage = SkillStage::Ending; }
    void End();
    void Listen(const AbilityHandler& ability);
    void StopListening(const AbilityHandler& ability);
    void OnAbilityDeprive(IAbilityBehaviour& ability);

    Actor& m_Owner;
    std::vector<SkillAbility> m_Skills;
    SkillAbility m_CurrentSkill;
    SkillStage m_CurrentStage = SkillStage::Invalid;
    int m_Begun = 0;  // counts the skills that he has begun
};

}  // namespace Ashvane
