#pragma once

#include "combat/damage/HitTraits.h"
#include "data/rows/Enumerations.h"
#include "engine/data/Describe.h"

namespace Ashvane {

// The kind of an ability: skill type, god and damage marks. Its hits carry the same. Authored tags are patterns to
// which the tags of abilities are compared.
class AbilityTag {
public:
    AbilityTag() = default;  // the tag of no ability, or the pattern that fits all
    AbilityTag(Tables::SkillType skillType, Tables::GodType godType, Ashvane::DamageTag damageTag)
        : m_SkillType(skillType), m_GodType(godType), m_DamageTag(damageTag) {}

    Tables::SkillType SkillType() const { return m_SkillType; }
    Tables::GodType GodType() const { return m_GodType; }
    Ashvane::DamageTag DamageTag() const { return m_DamageTag | m_AdditionalDamageTag; }
    Ashvane::DamageType DamageType() const;  // of the ability's hits
    Ashvane::DamageType GetDamageType() const { return DamageType(); }
    HitTraits Traits() const;  // the same for hits

    // Marks that other abilities set. They aren't counted: when two abilities have set the same mark, the first one to
    // end removes it.
    void AddTag(Ashvane::DamageTag tag) { m_AdditionalDamageTag = m_AdditionalDamageTag | tag; }
    void RemoveTag(Ashvane::DamageTag tag) {
        m_AdditionalDamageTag = Ashvane::DamageTag(int(m_AdditionalDamageTag) & ~int(tag));
    }

    // Whether the other tag fits this pattern, in which none means any. Marks set by other abilities don't count on
    // either side.
    bool Verify(const AbilityTag& other) const;

private:
    DESCRIBED(AbilityTag);

    Tables::SkillType m_SkillType{};
    Tables::GodType m_GodType{};
    Ashvane::DamageTag m_DamageTag{};            // authored
    Ashvane::DamageTag m_AdditionalDamageTag{};  // set by other abilities
};

}  // namespace Ashvane
