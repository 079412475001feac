#pragma once

#include <memory>

#include "abilities/AbilityAsset.h"
#include "abilities/AbilityEnumerations.h"
#include "abilities/actions/AbilityAction.h"
#include "actors/AnimationProperty.h"
#include "engine/base/Curve.h"
#include "variables/Variable.h"

namespace Ashvane {

struct OverrideEnd {
    bool Enable = false;
    float OverrideTime = 0;
};

struct TimeMomentAction {
    float AtTimeMoment = 0;
    std::unique_ptr<AbilityAction> Action;
};

// A skill with a fixed course: an animation, and actions at their moments. All times are in seconds of the skill's own
// timer, which runs faster with `SkillSpeed`.
class Ability_InitiativeSkill : public AbilityAsset {
public:
    float Duration = 0;
    Variable SkillSpeed = 1;
    Engine::Vector2 ActingTime;  // when the skill begins to act, and when acting ends
    AnimationProperty State;
    bool IsOverrideState = true;  // the state plays on the override layer
    bool EnableRootMotion = true;

    SkillEndBy EndBy = SkillEndBy::Auto;
    // Without an override, the skill can be ended once acting ends.
    OverrideEnd OverrideEndByDash, OverrideEndByOtherSkill, OverrideEndByMove;

    bool EnableSmoothStop = false;  // the player's controller slows the hero down by the curves
    Engine::Curve SmoothMoveCurve = Engine::Curve::EaseInOut(0, 1, 1, 0);
    Engine::Curve SmoothStopCurve = Engine::Curve::EaseInOut(0, 1, 1, 0);
    bool UseFlash = false;  // the actor flashes when the skill begins
    Engine::Curve FlashCurve = Engine::Curve::EaseInOut(0, 1, 1, 0);

    // The skill turns to a target within the angle and the distance by itself, preferring those within the near
    // distance.
    float AutoTargetAngle = 30;  // degrees, half of it to each side
    float AutoTargetDistance = 3, AutoTargetNearDistance = 1;
    bool AutoTargetFallback360 = false;  // without a target there, the skill turns to the nearest one in any direction

    std::vector<TimeMomentAction> MomentActions;

protected:
    AbilityBehaviour& TakeBehaviour() const override;
};

}  // namespace Ashvane
