#pragma once

#include "battle/states/ControllerState.h"
#include "engine/base/Curve.h"
#include "engine/base/Maths.h"

namespace Ashvane {

// A skill of his runs. While it prepares, another one may take its place; what may cut it short later is the skill's
// own matter.
class AbilityState : public ControllerState {
public:
    bool EnableSmooth = false;  // given before it is entered: he may slide on, or be pushed into moving, as it begins

    void OnEnter() override;
    void OnUpdate() override;
    virtual void OnPreparing() {}  // each frame in which nothing else has begun
    virtual void OnEnding() {}

private:
    void Smooth();
    bool TryEnd();

    float m_SmoothTimer = 0;                 // seconds since it was entered
    Engine::Vector3 m_StartDirection;        // of the player, when it was
    Engine::Curve m_MoveCurve, m_StopCurve;  // parts of his speed
};

}  // namespace Ashvane
