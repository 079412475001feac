#pragma once

#include "battle/states/ControllerState.h"
#include "engine/base/Maths.h"

namespace Ashvane {

// He stands or runs, and is ready for anything.
class LocomotionState : public ControllerState {
public:
    void OnUpdate() override;
    void OnExit() override;

private:
    void Walk();
    void TurnOn();

    bool m_IsRunning = false;
    Engine::Vector3 m_CurrentDirection;  // last one that the player gave; none once he faces there
};

}  // namespace Ashvane
