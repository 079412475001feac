#pragma once

#include "battle/states/ControllerState.h"
#include "engine/base/Curve.h"
#include "engine/base/Maths.h"

namespace Ashvane {

// A skill of the hero runs. While it is preparing, any other skill can replace it; after that the skill's asset decides
// what can end it early.
class AbilityState : public ControllerState {
public:
    bool EnableSmooth = false;  // set before the state is entered: the skill's curves move the hero at its begin

    void OnEnter() override;
    void OnUpdate() override;
    virtual void OnPreparing() {}  // called in each frame in which no other action has begun
    virtual void OnEnding() {}

private:
    void Smooth();
    bool TryEnd();

    float m_SmoothTimer = 0;                 // seconds since the state was entered
    Engine::Vector3 m_StartDirection;        // the player's direction at that time
    Engine::Curve m_MoveCurve, m_StopCurve;  // factors of the hero's speed over time
};

}  // namespace Ashvane
