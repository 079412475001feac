/*
 * Stores what InputSystem's events report, as one direction and one record per action, and answers
 * the controller's questions from that. A record holds two things that age separately: a state,
 * which OnLate moves on at the end of a frame, and the time of the last press, which lasts until
 * it is used or too old. Whenever the control locks report a change, everything is cleared.
 */
#include "battle/LocalPlayerInput.h"

#include <algorithm>

#include "battle/InputSystem.h"
#include "core/helpers/GlobalDefine.h"
#include "core/systems/SystemController.h"
#include "data/DataTableSystem.h"
#include "engine/loop/Time.h"

namespace Ashvane {

using Engine::Bind;
using Engine::Vector3;

// InputSystem must exist by the time this component wakes, since it is dereferenced at once.
void LocalPlayerInput::OnWake() {
    InputSystem& input = *SystemController::InputSystem;
    input.MoveDirChangedEvent.Add(Bind<&LocalPlayerInput::SetDirection>(*this));
    input.DashStateChangedEvent.Add(Bind<&LocalPlayerInput::Dash>(*this));
    input.NormalAttackStateChangedEvent.Add(Bind<&LocalPlayerInput::NormalAttack>(*this));
    input.SpecialAttackStateChangedEvent.Add(Bind<&LocalPlayerInput::SpecialAttack>(*this));
    input.GodLikeStateChangedEvent.Add(Bind<&LocalPlayerInput::Godlike>(*this));
    input.PlayerLoseControl.Add(Bind<&LocalPlayerInput::LoseControl>(*this));
}

bool LocalPlayerInput::CanControl() { return SystemController::InputSystem->GetPlayerControlState(); }

float LocalPlayerInput::InputCacheTime() { return Table().GetKeyValue_Global().InputCacheTime; }

// Real time keeps slow motion from stretching the limit. With a limit of 0.2, a press at 5.0 is
// good up to and including 5.2.
bool LocalPlayerInput::IsStillGood(const Action& action) {
    return action.PressedAt != Never && Engine::Time::UnscaledNow() <= action.PressedAt + InputCacheTime();
}

// Screen up (0, 1) becomes (0, 0, 1), is turned to the diagonal and ends as about (0.71, 0, 0.71).
// It is stored even under a lock, where Direction() hides it.
void LocalPlayerInput::SetDirection(Engine::Vector2 direction) {
    m_Direction = Normalize(GlobalDefine::PlayerDirectionFixed() * Vector3{direction.x, 0, direction.y});
}

void LocalPlayerInput::EnqueueInput(InputType inputType, bool pressed) {
    // Drops releases as well. No action is stuck at Hold by that, because adding the lock has
    // cleared them all.
    if (!CanControl()) return;
    Action& action = m_Actions[std::size_t(inputType)];
    action.State = pressed ? InputState::Down : InputState::Up;
    // The time limit is read later, because the tables may not be loaded yet.
    if (pressed) action.PressedAt = Engine::Time::UnscaledNow();
}

void LocalPlayerInput::ClearInput() {
    m_Direction = {};
    m_Actions = {};
}

// After all updates of the frame: a press or a release lasts one frame.
void LocalPlayerInput::OnLate() {
    for (Action& action : m_Actions) {
        if (action.State == InputState::Up) action.State = InputState::None;
        if (action.State == InputState::Down) action.State = InputState::Hold;
    }
}

Vector3 LocalPlayerInput::Direction() const { return CanControl() ? m_Direction : Vector3(); }

bool LocalPlayerInput::VerifyInput(InputType inputType, InputState inputState) {
    if (!m_CanInputAction || !CanControl()) return false;
    Action& action = m_Actions[std::size_t(inputType)];
    if ((inputState & InputState::Down) != InputState::None && IsStillGood(action)) {
        // Only the time is cleared. The state runs on, so a later question for Hold still finds a
        // button that is kept down.
        action.PressedAt = Never;
        return true;
    }
    return (inputState & action.State) != InputState::None;
}

// Uses up no press. Walking counts even while actions are switched off.
bool LocalPlayerInput::AnyInput() const {
    if (!CanControl()) return false;
    const auto wanted = [](const Action& action) { return action.State != InputState::None || IsStillGood(action); };
    return (m_CanInputAction && std::ranges::any_of(m_Actions, wanted)) || m_Direction != Vector3();
}

}  // namespace Ashvane
