#pragma once

#include "battle/states/ControllerState.h"

namespace Ashvane {

// The hero dashes. Another dash or an attack can follow at once.
class DashState : public ControllerState {
public:
    void OnEnter() override;
    void OnExit() override;
    void OnUpdate() override;

private:
    void OnDashEnd();
};

}  // namespace Ashvane
