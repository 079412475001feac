#include "kit/runtime/events/EventSpawner.h"

#include <utility>

namespace Halvexkit {

void EventSpawner::TriggerInMainThread(std::shared_ptr<const ISubject> subject) {
    if (subject == nullptr) return;
    std::lock_guard lock(m_EventLock);
    m_EventQueue.push_back(std::move(subject));
}

// Handlers run outside the lock, so they may wait for a thread that queues an event itself. What they queue joins this
// frame. One that fails ends the frame's round; those behind it are fired in the next frame.
void EventSpawner::OnFrame() {
    while (const std::shared_ptr<const ISubject> subject = Next()) subject->Trigger();
}

std::shared_ptr<const ISubject> EventSpawner::Next() {
    std::lock_guard lock(m_EventLock);
    if (m_EventQueue.empty()) return nullptr;
    const std::shared_ptr<const ISubject> subject = std::move(m_EventQueue.front());
    m_EventQueue.pop_front();
    return subject;
}

}  // namespace Halvexkit
