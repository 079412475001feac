#pragma once

#include <array>
#include <vector>

#include "core/time/Timer.h"
#include "engine/base/Ref.h"

namespace Ashvane {

// All ticking and paused timers of this world, by the pass that moves them, in the order of their start.
class RunningTimers : public Engine::Tracked {
public:
    RunningTimers();  // subscribes to all three passes
    void Add(Timer& timer, TimerUpdater updater);
    void Remove(Timer& timer, TimerUpdater updater);

private:
    using List = std::vector<Engine::Ref<Timer>>;

    void Update();
    void LateUpdate();
    void FixedUpdate();
    static void TickAll(List& list, float deltaTime);
    List& Of(TimerUpdater updater) { return m_Lists[std::size_t(updater)]; }

    std::array<List, 3> m_Lists;
};

}  // namespace Ashvane
