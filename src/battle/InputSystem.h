#pragma once

#include <vector>

#include "core/systems/SystemBase.h"
#include "engine/base/Event.h"
#include "engine/base/Maths.h"

namespace Ashvane {

// Decides whether the player has control: only while no control lock is held. Turns the keyboard into events for the
// hero.
class InputSystem : public SystemBase {
public:
    // The reason of a lock.
    enum class ControlType { SceneLoad, TimeLine, Scan, Relive, UIView, PlayerPerformance, ReBorn };

    Engine::Event<bool> NormalAttackStateChangedEvent, SpecialAttackStateChangedEvent, GodLikeStateChangedEvent,
        DashStateChangedEvent;                           // true: pressed, false: released
    Engine::Event<Engine::Vector2> MoveDirChangedEvent;  // up on the screen is +y
    Engine::Event<bool> PlayerLoseControl;               // false: a lock was added; true: the last lock was removed

    // Locks are counted: each `SetPlayerCanNotControl` needs a `SetPlayerCanControl`.
    bool GetPlayerControlState() const { return m_ControlTypes.empty(); }
    void SetPlayerCanNotControl(ControlType controlType);
    void SetPlayerCanControl(ControlType controlType);

    void OnBoolEventCallBack(const Engine::Event<bool>& action, bool press) { action.Raise(press); }
    void OnMoveCallBack(Engine::Vector2 direction);
    void OnUpdate();  // the keys: W A S D walk, J and K attack, L is the godlike skill, the space bar dashes

protected:
    void Start() override;

private:
    void TellLocksChanged(bool canControl);

    std::vector<ControlType> m_ControlTypes;
    Engine::Vector2 m_KeyDirection;  // the direction that was last reported
};

}  // namespace Ashvane
