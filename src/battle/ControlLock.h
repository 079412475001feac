#pragma once

#include <utility>

#include "battle/InputSystem.h"
#include "core/systems/SystemController.h"

namespace Ashvane {

// A lock of the player's control. Repeated calls of `Hold` or `Release` change nothing.
class ControlLock {
public:
    explicit ControlLock(InputSystem::ControlType controlType) : m_ControlType(controlType) {}

    void Hold() {
        if (!std::exchange(m_IsHeld, true)) SystemController::InputSystem->SetPlayerCanNotControl(m_ControlType);
    }
    void Release() {
        if (std::exchange(m_IsHeld, false)) SystemController::InputSystem->SetPlayerCanControl(m_ControlType);
    }

private:
    const InputSystem::ControlType m_ControlType;
    bool m_IsHeld = false;
};

}  // namespace Ashvane
