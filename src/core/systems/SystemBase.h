#pragma once

#include <span>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Tracked.h"

namespace Ashvane {

// A service that lives as long as the game. There is one of each, in `SystemController`.
class SystemBase : public Engine::Tracked {
public:
    // Starts once all of these have finished their start: inside this call when none is still waited for.
    void Schedule(std::span<SystemBase* const> dependences);
    void End();
    virtual void OnEnd() {}

    bool StartFinished() const { return m_StartFinished; }
    Engine::Event<SystemBase&> StartFinishEvent;

protected:
    // The start work. An override calls `StartFinish` once, now or later, always on the main thread.
    virtual void Start() { StartFinish(); }
    void StartFinish();

private:
    void DependenceFinish(SystemBase& finished);
    void StartNow();

    std::vector<SystemBase*> m_InitDependence;  // still waited for
    bool m_StartFinished = false;
    double m_StartBegan = 0;  // seconds, for the trace
};

}  // namespace Ashvane
