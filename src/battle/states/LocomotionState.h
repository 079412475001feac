#pragma once

#include "battle/states/ControllerState.h"
#include "engine/base/Maths.h"

namespace Ashvane {

// The hero stands or runs. Any action can begin.
class LocomotionState : public ControllerState {
public:
    void OnUpdate() override;
    void OnExit() override;

private:
    void Walk();
    void TurnOn();

    bool m_IsRunning = false;
    Engine::Vector3 m_CurrentDirection;  // the last direction of the input; zero once the hero faces there
};

}  // namespace Ashvane
