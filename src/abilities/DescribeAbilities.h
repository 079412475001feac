/*
 * Lists enumerators and fields of the ability types by name for the engine's description macros,
 * so one that is renamed in its type has to be renamed here too.
 */
#pragma once

#include "abilities/AbilityAsset.h"
#include "abilities/AbilityEnumerations.h"
#include "abilities/AbilityTag.h"
#include "combat/damage/DescribeDamageEnumerations.h"
#include "data/rows/DescribeEnumerations.h"
#include "engine/assets/AssetReferences.h"
#include "engine/data/Kinds.h"
#include "variables/DescribeVariables.h"

DESCRIBE_ENUM(Ashvane::AbilityTarget, Self, Target);
DESCRIBE_ENUM(Ashvane::SkillEndBy, Auto, OnlyDash, DashOrAnySkill, DashOrAnySkillOrMove);
DESCRIBE(Ashvane::AbilityTag, (), m_SkillType, m_GodType, m_DamageTag);
DESCRIBE(Ashvane::AbilityAsset, (), ID, DamageTag, Variables);
