#pragma once

namespace Ashvane {

enum class AbilitySignal { SkillActingBegin, SkillActingEnd, SkillEnd };  // what a running ability tells
enum class AbilityTarget { Self, Target };  // its owner, or whom the event is about that set it off
enum class SkillEndBy { Auto, OnlyDash, DashOrAnySkill, DashOrAnySkillOrMove };  // what may cut a skill short

}  // namespace Ashvane
