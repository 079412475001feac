#pragma once

#include "battle/states/ControllerState.h"

namespace Ashvane {

// He dashes, and may go on from there into another dash or an attack.
class DashState : public ControllerState {
public:
    void OnEnter() override;
    void OnExit() override;
    void OnUpdate() override;

private:
    void OnDashEnd();
};

}  // namespace Ashvane
