#pragma once

#include "abilities/AbilityHandler.h"
#include "data/Fwd.h"
#include "data/rows/Enumerations.h"
#include "engine/base/Maths.h"
#include "engine/scene/Fwd.h"

namespace Ashvane {

// A skill of an actor, or none: its row and the ability that carries out what the row says.
class SkillAbility {
public:
    SkillAbility() = default;
    explicit SkillAbility(int id, Tables::GodType godType = {});  // the ability comes with `Acquire`

    int ID = 0;

    bool IsValid() const { return m_Configuration != nullptr; }
    const Tables::Skill* Configuration() const { return m_Configuration; }
    Tables::GodType GodType() const { return m_GodType; }  // the god of the wish that grants the skill
    const AbilityHandler& Ability() const { return m_Ability; }

    // The ability starts with the row's values. It shares variables that the giver declares, too, with the giver: a
    // wish that rises later on also raises its skill.
    void Acquire(AbilityDirector& abilityDirector, const IAbilityBehaviour* giver);
    void Deprive() { m_Ability.Deprive(); }

    bool Chargeable() const { return m_Ability.IsChargeableSkill(); }
    // In seconds after the skill's begin; the time limit for the next attack of a combo counts from then.
    float GetActingEndTime() const { return m_Ability.GetSkillActingTime(); }

    // The direction of the skill: towards the target that the player probably means by this input, or along the input
    // without a target. A zero input means the direction in which the actor faces.
    Engine::Vector3 FixDirection(const Engine::Transform& source, Engine::Vector3 inputDirection) const;

    bool operator==(const SkillAbility& other) const { return ID == other.ID; }

private:
    const Tables::Skill* m_Configuration = nullptr;
    Tables::GodType m_GodType{};
    AbilityHandler m_Ability;
};

}  // namespace Ashvane
