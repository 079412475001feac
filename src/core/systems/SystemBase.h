#pragma once

#include <span>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Tracked.h"

namespace Ashvane {

// A service that lives as long as the game. `SystemController` has one of each class.
class SystemBase : public Engine::Tracked {
public:
    // Starts once all of these systems have finished their start: within this call when they already have.
    void Schedule(std::span<SystemBase* const> dependences);
    void End();
    virtual void OnEnd() {}

    bool StartFinished() const { return m_StartFinished; }
    Engine::Event<SystemBase&> StartFinishEvent;

protected:
    // Does the start work. An override calls `StartFinish` once, now or later, on the main thread.
    virtual void Start() { StartFinish(); }
    void StartFinish();

private:
    void DependenceFinish(SystemBase& finished);
    void StartNow();

    std::vector<SystemBase*> m_InitDependence;  // systems that haven't finished their start yet
    bool m_StartFinished = false;
    double m_StartBegan = 0;  // seconds, for the trace
};

}  // namespace Ashvane
