#pragma once

#include "abilities/SkillAbility.h"
#include "battle/LocalPlayerInput.h"
#include "battle/states/AbilityState.h"

namespace Ashvane {

// He charges a skill as long as its button is held, and turns to where the player points.
class AbilityChargeState : public AbilityState {
public:
    // Given right after it is entered, and forgotten when it is left.
    SkillAbility ChargingSkill;
    InputType ReleaseByInput = InputType::Dash;

    void OnExit() override;
    void OnPreparing() override;

private:
    void EndCharging();
};

}  // namespace Ashvane
