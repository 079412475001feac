#include "kit/runtime/events/EventSpawner.h"

#include <utility>

namespace Halvexkit {

void EventSpawner::TriggerInMainThread(std::shared_ptr<const ISubject> subject) {
    if (subject == nullptr) return;
    Events& events = Engine::PerWorld<Events>();
    std::lock_guard lock(events.Lock);
    if (events.Queue.empty()) Engine::MainThread::Post([] { Instance(); });
    events.Queue.push_back(std::move(subject));
}

// Handlers run outside the lock, because a handler may wait for a thread that queues an event. Events that a handler
// queues are fired in this frame, too. When a handler fails, the remaining events are fired in the next frame.
void EventSpawner::OnFrame() {
    while (const std::shared_ptr<const ISubject> subject = Next()) subject->Trigger();
}

std::shared_ptr<const ISubject> EventSpawner::Next() {
    Events& events = Engine::PerWorld<Events>();
    std::lock_guard lock(events.Lock);
    if (events.Queue.empty()) return nullptr;
    const std::shared_ptr<const ISubject> subject = std::move(events.Queue.front());
    events.Queue.pop_front();
    return subject;
}

}  // namespace Halvexkit
