#pragma once

#include "combat/damage/DamageEnumerations.h"
#include "data/rows/Enumerations.h"

namespace Ashvane {

// What kind of ability one is. Its hits carry the same marks.
class AbilityTag {
public:
    AbilityTag() = default;  // of no ability
    AbilityTag(Tables::SkillType skillType, Tables::GodType godType, Ashvane::DamageTag damageTag)
        : m_SkillType(skillType), m_GodType(godType), m_DamageTag(damageTag) {}

    Tables::SkillType SkillType() const { return m_SkillType; }
    Tables::GodType GodType() const { return m_GodType; }
    Ashvane::DamageTag DamageTag() const { return m_DamageTag | m_AdditionalDamageTag; }
    Ashvane::DamageType DamageType() const {  // of its hits
        const bool attacks = m_SkillType != Tables::SkillType::None && m_SkillType != Tables::SkillType::Dash;
        return attacks ? Ashvane::DamageType(m_SkillType) : Ashvane::DamageType::None;
    }

private:
    Tables::SkillType m_SkillType{};
    Tables::GodType m_GodType{};
    Ashvane::DamageTag m_DamageTag{};            // authored
    Ashvane::DamageTag m_AdditionalDamageTag{};  // given by other abilities
};

}  // namespace Ashvane
