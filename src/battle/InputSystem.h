#pragma once

#include <vector>

#include "core/systems/SystemBase.h"
#include "engine/base/Event.h"
#include "engine/base/Maths.h"

namespace Ashvane {

// Says whether the player may act: as long as nobody holds a control lock. Turns keys into the same events that others
// may raise.
class InputSystem : public SystemBase {
public:
    enum class ControlType { SceneLoad, TimeLine, Scan, Relive, UIView, PlayerPerformance, ReBorn };  // why he may not

    Engine::Event<bool> NormalAttackStateChangedEvent, SpecialAttackStateChangedEvent, GodLikeStateChangedEvent,
        DashStateChangedEvent;                           // true: pressed, false: let go
    Engine::Event<Engine::Vector2> MoveDirChangedEvent;  // up on the screen is +y
    Engine::Event<bool> PlayerLoseControl;               // false: a lock was added; true: the last one is gone

    // Locks are counted: each one that is added is removed again.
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
    Engine::Vector2 m_KeyDirection;  // told last
};

}  // namespace Ashvane
