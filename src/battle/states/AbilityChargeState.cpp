#include "battle/states/AbilityChargeState.h"

#include <utility>

#include "abilities/SkillDirector.h"
#include "actors/PlayerActor.h"

namespace Ashvane {

void AbilityChargeState::OnPreparing() {
    const Engine::Vector3 direction = Input().Direction();
    if (direction != Engine::Vector3()) {
        m_Owner->SetForward(ChargingSkill.FixDirection(m_Owner->GetTransform(), direction));
    }
    // Also when the button was pressed and let go between two frames, or when the player has lost control.
    if (Input().VerifyInput(ReleaseByInput, InputState::Hold)) return;
    m_Owner->SkillDirector().Cast();
    EndCharging();
}

// Nobody else ends a charged skill. As long as it runs the hero can't walk.
void AbilityChargeState::EndCharging() {
    SkillDirector& skills = m_Owner->SkillDirector();
    const bool charges = skills.CurrentStage() == SkillStage::Preparing && skills.CurrentSkill() == ChargingSkill;
    if (charges) skills.Interrupt();
}

void AbilityChargeState::OnExit() {
    EndCharging();
    ReleaseByInput = InputType::Dash;
    ChargingSkill = {};
}

}  // namespace Ashvane
