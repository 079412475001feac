/*
 * Starts a system once its dependences have finished. `Schedule` subscribes to each unfinished
 * one, `DependenceFinish` strikes them off, and the last one triggers `StartNow`. Systems that
 * depend on each other in a circle never start.
 */
#include "core/systems/SystemBase.h"

#include <algorithm>

#include "core/systems/StartTrace.h"

namespace Ashvane {

void SystemBase::Schedule(std::span<SystemBase* const> dependences) {
    for (SystemBase* dependence : dependences) {
        if (dependence->m_StartFinished) continue;
        m_InitDependence.push_back(dependence);
        dependence->StartFinishEvent.Add(Engine::Bind<&SystemBase::DependenceFinish>(*this));
    }
    if (m_InitDependence.empty()) StartNow();
}

void SystemBase::DependenceFinish(SystemBase& finished) {
    finished.StartFinishEvent.Remove(Engine::Bind<&SystemBase::DependenceFinish>(*this));
    const auto found = std::ranges::find(m_InitDependence, &finished);
    if (found != m_InitDependence.end()) m_InitDependence.erase(found);
    if (m_InitDependence.empty()) StartNow();
}

void SystemBase::StartNow() {
    m_StartBegan = StartTrace::Now();
    Start();
}

void SystemBase::StartFinish() {
    // Set before the event is raised, so that a listener that schedules another system finds this
    // one finished and doesn't wait for it.
    m_StartFinished = true;
    // Logged before the event, since dependent systems may start inside `Raise` and their time
    // would be counted here.
    StartTrace::Tell(*this, m_StartBegan);
    StartFinishEvent.Raise(*this);
}

void SystemBase::End() {
    m_StartFinished = false;
    OnEnd();
}

}  // namespace Ashvane
