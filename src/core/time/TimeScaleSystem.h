#pragma once

#include <memory>

#include "core/Fwd.h"
#include "core/systems/SystemBase.h"
#include "engine/base/Curve.h"
#include "engine/loop/Routine.h"

namespace Ashvane {

// Slow-motion effects: one at a time, timed in real seconds. A new effect starts at the scale that the interrupted one
// had reached. The fixed step follows the scale, so that physics keeps 50 steps per real second.
class TimeScaleSystem : public SystemBase {
public:
    void SetTimeScale(Engine::Curve curve);  // follows the curve over real seconds, then returns to normal speed
    // Changes to the scale, holds it and returns to normal. With an enter time of 0 or less, the hold begins at once.
    void SetTimeScale(float enterTime, float scale, float keepTime, float returnTime);

    // Sets the scale, and the fixed step with it. A running effect sets both again in the next frame.
    static void Apply(float scale);

private:
    void Play(Engine::Routine phase);
    void Begin(Engine::Routine phase);  // interrupts the running effect

    Engine::Routine EnterTask(float enterTime, float scale, float keepTime, float returnTime);
    Engine::Routine KeepTask(float scale, float keepTime, float returnTime);
    Engine::Routine ReturnTask(float returnTime);
    Engine::Routine CurveCoroutine(Engine::Curve curve);

    std::shared_ptr<Task> m_LerpTask;  // the running phase
};

}  // namespace Ashvane
