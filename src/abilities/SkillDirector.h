#pragma once

#include <vector>

#include "abilities/SkillAbility.h"
#include "actors/Fwd.h"
#include "core/events/NiceDelegate.h"
#include "engine/base/Maths.h"
#include "engine/base/Tracked.h"

namespace Ashvane {

enum class SkillStage { Invalid, Preparing, Acting, Ending };  // Invalid: no skill runs

// The skills of one actor. One runs at a time.
class SkillDirector : public Engine::Tracked {
public:
    explicit SkillDirector(Actor& owner);

    NiceDelegate<const SkillAbility&> OnImpact;  // raised when the skill begins to act
    NiceDelegate<const SkillAbility&> OnEnd;     // raised again with an empty skill after an interruption

    const std::vector<SkillAbility>& Skills() const { return m_Skills; }
    const SkillAbility& CurrentSkill() const { return m_CurrentSkill; }
    SkillStage CurrentStage() const { return m_CurrentStage; }
    bool IsExecutingSkill() const { return m_CurrentStage != SkillStage::Invalid; }

    SkillAbility Acquire(int skillID, Tables::GodType godType = {}, const IAbilityBehaviour* giver = nullptr);
    void Deprive(int skillID);

    // Interrupts the running skill; false: the actor can't begin one now.
    bool Begin(const SkillAbility& skill, Engine::Vector3 direction);
    void Interrupt();
    void Cast() { m_CurrentSkill.Ability().CastSkill(); }
    void Clear();  // call it after the actor's abilities have ended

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
    int m_Begun = 0;  // the number of skills begun so far
};

}  // namespace Ashvane
