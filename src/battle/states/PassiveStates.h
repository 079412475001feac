#pragma once

#include "actors/PlayerActor.h"
#include "battle/states/ControllerState.h"

namespace Ashvane {

// The player can do nothing until this event of his hero.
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

class DeathState : public ControllerState {};  // until he rises or is born again

}  // namespace Ashvane
