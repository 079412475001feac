/*
 * Moves the hero while there is input, and afterwards turns him until he faces the last direction.
 * The stored direction links the two: walking frames renew it, turning frames read it, and zero
 * means that no turn is left.
 */
#include "battle/states/LocomotionState.h"

#include "actors/PlayerActor.h"
#include "battle/LocalPlayerController.h"
#include "battle/LocalPlayerInput.h"
#include "core/systems/SystemController.h"
#include "engine/loop/Time.h"
#include "kit/bridge/BISystem.h"

namespace Ashvane {

void LocomotionState::OnUpdate() {
    ControllerState::OnUpdate();
    // An action that begins ends the update here, so the hero doesn't also walk in that frame.
    if (m_Machine->TryDash() || m_Machine->TryAbility(false) || m_Machine->FollowAbility()) return;
    const Engine::Vector3 direction = Input().Direction();
    if (direction != Engine::Vector3()) {
        m_CurrentDirection = direction;
        Walk();
    } else {
        // The exchange clears the flag while reading it, so StopMove is called only in the first
        // frame without input.
        if (std::exchange(m_IsRunning, false)) m_Owner->StopMove();
        if (m_CurrentDirection != Engine::Vector3()) TurnOn();
    }
}

void LocomotionState::Walk() {
    m_IsRunning = true;
    m_Owner->Move(m_CurrentDirection * (m_Owner->Locomotion().MovementSpeed() * Engine::Time::Delta()), 1);
    SystemController::BISystem->SendGameEvent(GameEventType::FirstMove);
}

// Finishes a turn after the player has released the stick.
void LocomotionState::TurnOn() {
    const Engine::Quaternion target = Engine::LookRotation(m_CurrentDirection);
    if (m_Owner->Rotation() == target) {
        m_CurrentDirection = {};
        return;
    }
    // The largest turn in this frame: a rotation speed of 500 and a frame of 0.02 s give 10.
    const float step = m_Owner->Locomotion().RotationSpeed() * Engine::Time::Delta();
    m_Owner->SetRotation(Engine::RotateTowards(m_Owner->Rotation(), target, step));
}

void LocomotionState::OnExit() {
    m_IsRunning = false;
    m_Owner->SetMoveAnimationSpeed(0);
}

}  // namespace Ashvane
