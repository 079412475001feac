/*
 * Leaves for walking when the dash reports its end, and listens for that only between entry and
 * exit, so a dash that ends later can't change the state.
 */
#include "battle/states/DashState.h"

#include "abilities/DashDirector.h"
#include "actors/PlayerActor.h"
#include "battle/LocalPlayerController.h"

namespace Ashvane {

void DashState::OnEnter() { m_Owner->Dash().OnDashEnd += Engine::Bind<&DashState::OnDashEnd>(*this); }

void DashState::OnExit() { m_Owner->Dash().OnDashEnd -= Engine::Bind<&DashState::OnDashEnd>(*this); }

void DashState::OnDashEnd() { m_Machine->Walk(); }

void DashState::OnUpdate() {
    ControllerState::OnUpdate();
    // The order is the priority: the first action that begins keeps the later ones from being
    // tried.
    if (m_Machine->FollowAbility()) return;
    if (!m_Machine->TryDash() && !m_Machine->TryDashAbility()) m_Machine->TryAbility(false);
}

}  // namespace Ashvane
