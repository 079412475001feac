#pragma once

#include "abilities/AbilityHandler.h"
#include "data/rows/Skill.h"

namespace Ashvane {

// A skill of an actor, or none: its row and the ability that does what it says.
class SkillAbility {
public:
    SkillAbility() = default;
    SkillAbility(int id, Tables::GodType godType, AbilityHandler ability = {});

    int ID = 0;

    bool IsValid() const { return m_Configuration != nullptr; }
    const Tables::Skill* Configuration() const { return m_Configuration; }
    Tables::GodType GodType() const { return m_GodType; }  // for whom it is performed
    const AbilityHandler& Ability() const { return m_Ability; }

private:
    const Tables::Skill* m_Configuration = nullptr;
    Tables::GodType m_GodType{};
    AbilityHandler m_Ability;
};

}  // namespace Ashvane
