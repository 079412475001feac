#pragma once

#include "combat/damage/HitTraits.h"
#include "data/rows/Enumerations.h"
#include "engine/data/Describe.h"

namespace Ashvane {

// What kind of ability one is. Its hits carry the same marks. Authored, it is a pattern that others are held against.
class AbilityTag {
public:
    AbilityTag() = default;  // of no ability; as a pattern of all
    AbilityTag(Tables::SkillType skillType, Tables::GodType godType, Ashvane::DamageTag damageTag)
        : m_SkillType(skillType), m_GodType(godType), m_DamageTag(damageTag) {}

    Tables::SkillType SkillType() const { return m_SkillType; }
    Tables::GodType GodType() const { return m_GodType; }
    Ashvane::DamageTag DamageTag() const { return m_DamageTag | m_AdditionalDamageTag; }
    Ashvane::DamageType DamageType() const;  // of its hits
    Ashvane::DamageType GetDamageType() const { return DamageType(); }
    HitTraits Traits() const;  // the same

    // Marks that other abilities give and take away again. One that two have given is gone with the first.
    void AddTag(Ashvane::DamageTag tag) { m_AdditionalDamageTag = m_AdditionalDamageTag | tag; }
    void RemoveTag(Ashvane::DamageTag tag) {
        m_AdditionalDamageTag = Ashvane::DamageTag(int(m_AdditionalDamageTag) & ~int(tag));
    }

    // This is the pattern: none means any. Marks given later don't count on either side.
    bool Verify(const AbilityTag& other) const;

private:
    DESCRIBED(AbilityTag);

    Tables::SkillType m_SkillType{};
    Tables::GodType m_GodType{};
    Ashvane::DamageTag m_DamageTag{};            // authored
    Ashvane::DamageTag m_AdditionalDamageTag{};  // given by other abilities
};

}  // namespace Ashvane
