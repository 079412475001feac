#pragma once

#include "actors/PlayerActor.h"
#include "battle/states/ControllerState.h"

namespace Ashvane {

// The player has no control until the hero raises this event.
template <NiceDelegate<> Actor::* End> class PassiveState : public ControllerState {
public:
    void OnEnter() override { m_Owner->*End += Engine::Bind<&PassiveState::Leave>(*this); }
    void OnExit() override { m_Owner->*End -= Engine::Bind<&PassiveState::Leave>(*this); }

private:
    void Leave();
};

class BirthState : public PassiveState<&Actor::OnBornEnd> {};
class HurtState : public PassiveState<&Actor::OnHurtEnd> {};
class RebornState : public PassiveState<&Actor::OnReBornEnd> {};

class DeathState : public ControllerState {};  // until the hero rises or is born again

}  // namespace Ashvane
