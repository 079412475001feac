/*
 * Describes the authored fields of a skill with a fixed course, together with its two helper
 * structures, and registers the skill as a kind of asset.
 */
#include "abilities/kinds/Ability_InitiativeSkill.h"

#include "abilities/kinds/DescribeAbilityKinds.h"

// The helpers are described ahead of the skill, whose fields contain them.
DESCRIBE(Ashvane::OverrideEnd, (), Enable, OverrideTime);
DESCRIBE(Ashvane::TimeMomentAction, (), AtTimeMoment, Action);
DESCRIBE(Ashvane::Ability_InitiativeSkill, (Ashvane::AbilityAsset), Duration, SkillSpeed, ActingTime, State,
         IsOverrideState, EnableRootMotion, EndBy, OverrideEndByDash, OverrideEndByOtherSkill, OverrideEndByMove,
         TriggerComboKill, EnableSmoothStop, SmoothMoveCurve, SmoothStopCurve, UseFlash, FlashCurve, AutoTargetAngle,
         AutoTargetDistance, AutoTargetNearDistance, AutoTargetFallback360, MomentActions);

namespace Ashvane {

CONTENT_KIND(Engine::Asset, Ability_InitiativeSkill);

}  // namespace Ashvane
