#pragma once

#include "engine/base/PerWorld.h"
#include "kit/runtime/events/SubjectAggregation.h"

namespace Halvexkit {

// The kit's event bus: what happens inside the kit, for whoever wants to know.
class EventManager : public SubjectAggregation {
public:
    static EventManager& Instance() { return Engine::PerWorld<EventManager>(); }
};

}  // namespace Halvexkit
