#pragma once

#include "engine/base/PerWorld.h"
#include "kit/runtime/events/SubjectAggregation.h"

namespace Halvexkit {

// The kit's event bus. It reports what happens inside the kit.
class EventManager : public SubjectAggregation {
public:
    static EventManager& Instance() { return Engine::PerWorld<EventManager>(); }
};

}  // namespace Halvexkit
