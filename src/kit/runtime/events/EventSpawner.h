#pragma once

#include <deque>
#include <memory>
#include <mutex>

#include "kit/runtime/Manager.h"
#include "kit/runtime/events/ISubject.h"

namespace Halvexkit {

// Queues events from any thread, and raises them on the main thread in the next frame, in their order.
class EventSpawner : public Manager<EventSpawner> {
public:
    static void TriggerInMainThread(std::shared_ptr<const ISubject> subject);
    static void Trigger(const ISubject* subject) {  // at once
        if (subject != nullptr) subject->Trigger();
    }

protected:
    void OnFrame() override;

private:
    struct Events {  // not in the service itself, which only the main thread can create
        std::deque<std::shared_ptr<const ISubject>> Queue;
        std::mutex Lock;
    };

    static std::shared_ptr<const ISubject> Next();
};

}  // namespace Halvexkit
