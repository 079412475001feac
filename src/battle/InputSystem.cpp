#include "battle/InputSystem.h"

#include <algorithm>

namespace Ashvane {

void InputSystem::SetPlayerCanNotControl(ControlType controlType) {
    m_ControlTypes.push_back(controlType);
    PlayerLoseControl.Raise(false);
}

void InputSystem::SetPlayerCanControl(ControlType controlType) {
    const auto first = std::ranges::find(m_ControlTypes, controlType);
    if (first != m_ControlTypes.end()) m_ControlTypes.erase(first);
    if (m_ControlTypes.empty()) PlayerLoseControl.Raise(true);
}

}  // namespace Ashvane
