#pragma once

#include "kit/runtime/events/EventManager.h"
#include "kit/services/analytics/BIManager.h"

namespace Halvexkit {

// Something that the kit's own listeners and the studio both hear of. The event has no values.
template <class Event> void RaiseAndReport(Network::API::Protocol::BiEventCommon_CommonGameEventType type) {
    EventManager::Instance().Trigger<Event>().Trigger();
    BIManager::Instance().SendCommonGameEvent(type);
}

}  // namespace Halvexkit
