/*
 * Posts an ad event to the main thread with its own copy of the unit and a reference into this
 * object, which must outlive the posted call.
 */
#include "engine/device/AdMediation.h"

#include <utility>

#include "engine/loop/MainThread.h"

namespace Ashvane::Engine {

void AdMediation::Tell(AdFormat format, Event<const std::string&> Events::* event, std::string unit) {
    MainThread::Post([&events = Of(format), event, unit = std::move(unit)] { (events.*event).Raise(unit); });
}

}  // namespace Ashvane::Engine
