#include "engine/device/AdMediation.h"

#include <utility>

#include "engine/base/PerWorld.h"
#include "engine/loop/MainThread.h"

namespace Ashvane::Engine {

namespace {

struct MediationInUse {
    AdMediation None;
    AdMediation* Current = &None;
};

}  // namespace

AdMediation& AdMediation::Current() { return *PerWorld<MediationInUse>().Current; }

void AdMediation::Use(AdMediation& mediation) { PerWorld<MediationInUse>().Current = &mediation; }

void AdMediation::Tell(AdFormat format, Event<const std::string&> Events::* event, std::string unit) {
    MainThread::Post([&events = Of(format), event, unit = std::move(unit)] { (events.*event).Raise(unit); });
}

}  // namespace Ashvane::Engine
