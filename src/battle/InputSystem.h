#pragma once

#include <vector>

#include "core/systems/SystemBase.h"
#include "engine/base/Event.h"

namespace Ashvane {

// Says whether the player may act. Whoever takes control away from him adds a lock, and removes it when done.
class InputSystem : public SystemBase {
public:
    enum class ControlType { SceneLoad, TimeLine, Scan, Relive, UIView, PlayerPerformance, ReBorn };

    Engine::Event<bool> PlayerLoseControl;  // false: a lock was added; true: none is left

    bool GetPlayerControlState() const { return m_ControlTypes.empty(); }
    void SetPlayerCanNotControl(ControlType controlType);
    void SetPlayerCanControl(ControlType controlType);  // takes one of that kind away

private:
    std::vector<ControlType> m_ControlTypes;  // a kind may be there several times
};

}  // namespace Ashvane
