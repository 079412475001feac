#pragma once

#include "kit/runtime/events/EventManager.h"
#include "kit/services/analytics/BIManager.h"

namespace Halvexkit {

// Raises a kit event without values and reports it to analytics.
template <class Event> void RaiseAndReport(Network::API::Protocol::BiEventCommon_CommonGameEventType type) {
    EventManager::Instance().Trigger<Event>().Trigger();
    BIManager::Instance().SendCommonGameEvent(type);
}

}  // namespace Halvexkit
