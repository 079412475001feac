/*
 * Derives the traits of hits from an ability's tag and compares tags part by part, where a single
 * part that doesn't fit fails the whole.
 */
#include "abilities/AbilityTag.h"

namespace Ashvane {

using Tables::GodType;
using Tables::SkillType;

// Dashes count like abilities without a skill type: their hits get the type None.
DamageType AbilityTag::DamageType() const {
    const bool attacks = m_SkillType != SkillType::None && m_SkillType != SkillType::Dash;
    return attacks ? Ashvane::DamageType(m_SkillType) : Ashvane::DamageType::None;
}

HitTraits AbilityTag::Traits() const {
    return {.DamageType = DamageType(), .DamageTag = DamageTag(), .GodType = GodType()};
}

bool AbilityTag::Verify(const AbilityTag& other) const {
    return (m_SkillType == SkillType::None || m_SkillType == other.m_SkillType) &&
           (m_GodType == GodType::None || m_GodType == other.m_GodType) &&
           DamageTagExtension::HasTag(other.m_DamageTag, m_DamageTag);
}

}  // namespace Ashvane
