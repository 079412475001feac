#pragma once

#include <memory>

#include "core/Fwd.h"
#include "core/systems/SystemBase.h"
#include "engine/base/Curve.h"
#include "engine/loop/Routine.h"

namespace Ashvane {

// Owns the time scale of the game's effects: one at a time, counted in real seconds. A new effect begins from the scale
// that the interrupted one had reached. The fixed step follows the scale, so physics keeps 50 steps a real second.
class TimeScaleSystem : public SystemBase {
public:
    void SetTimeScale(Engine::Curve curve);  // the scale over time, then normal speed
    // Changes to the scale, holds it and comes back. An enter time of 0 or less begins with the hold.
    void SetTimeScale(float enterTime, float scale, float keepTime, float returnTime);

private:
    void Play(Engine::Routine phase);
    void Begin(Engine::Routine phase);  // interrupts the effect that runs

    Engine::Routine EnterTask(float enterTime, float scale, float keepTime, float returnTime);
    Engine::Routine KeepTask(float scale, float keepTime, float returnTime);
    Engine::Routine ReturnTask(float returnTime);
    Engine::Routine CurveCoroutine(Engine::Curve curve);

    std::shared_ptr<Task> m_LerpTask;  // the phase that runs
};

}  // namespace Ashvane
