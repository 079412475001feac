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
    // The skill is also released when the button was pressed and released between two frames, or when the player has
    // lost control.
    if (Input().VerifyInput(ReleaseByInput, InputState::Hold)) return;
    m_Owner->SkillDirector().Cast();
    EndCharging();
}

// A charged skill doesn't end by itself, and the hero can't walk while it runs.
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
