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

// A skill that runs off by itself: an animation, and actions at their moments. All times are in seconds of its own
// timer, which runs faster with `SkillSpeed`.
class Ability_InitiativeSkill : public AbilityAsset {
public:
    float Duration = 0;
    Variable SkillSpeed = 1;
    Engine::Vector2 ActingTime;  // when it begins to act, and when it has acted
    AnimationProperty State;
    bool IsOverrideState = true;  // the state stands on the layer over the other states
    bool EnableRootMotion = true;

    SkillEndBy EndBy = SkillEndBy::Auto;
    OverrideEnd OverrideEndByDash, OverrideEndByOtherSkill, OverrideEndByMove;  // else when it has acted

    bool EnableSmoothStop = false;  // his player slows him down by the curves
    Engine::Curve SmoothMoveCurve = Engine::Curve::EaseInOut(0, 1, 1, 0);
    Engine::Curve SmoothStopCurve = Engine::Curve::EaseInOut(0, 1, 1, 0);
    bool UseFlash = false;  // his body flashes at its beginning
    Engine::Curve FlashCurve = Engine::Curve::EaseInOut(0, 1, 1, 0);

    // Whom it turns to by itself: somebody within the angle and distance, the near ones first.
    float AutoTargetAngle = 30;  // degrees, half of them to either side
    float AutoTargetDistance = 3, AutoTargetNearDistance = 1;
    bool AutoTargetFallback360 = false;  // with nobody there, to whoever is nearest

    std::vector<TimeMomentAction> MomentActions;

protected:
    AbilityBehaviour& TakeBehaviour() const override;
};

}  // namespace Ashvane
