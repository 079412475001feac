#pragma once

namespace Ashvane {

enum class AbilitySignal { SkillActingBegin, SkillActingEnd, SkillEnd };  // signals of running skills
enum class AbilityTarget { Self, Target };  // the ability's owner, or the target of the event that triggered the action
enum class SkillEndBy { Auto, OnlyDash, DashOrAnySkill, DashOrAnySkillOrMove };  // what may end a skill early

}  // namespace Ashvane
