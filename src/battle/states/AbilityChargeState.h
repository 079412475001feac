#pragma once

#include "abilities/SkillAbility.h"
#include "battle/LocalPlayerInput.h"
#include "battle/states/AbilityState.h"

namespace Ashvane {

// The hero charges a skill while its button is held, and turns in the direction of the input.
class AbilityChargeState : public AbilityState {
public:
    // Set right after the state is entered, reset when it is left.
    SkillAbility ChargingSkill;
    InputType ReleaseByInput = InputType::Dash;

    void OnExit() override;
    void OnPreparing() override;

private:
    void EndCharging();
};

}  // namespace Ashvane
