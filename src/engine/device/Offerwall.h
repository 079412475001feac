#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/device/PortInUse.h"

namespace Ashvane::Engine {

// The offerwall: a page of outside offers that earn the player credits. Events are raised on the main thread, in a
// later frame. This base class is the implementation without such a service: there are never offers.
class Offerwall : public PortInUse<Offerwall> {
public:
    Offerwall() = default;
    virtual ~Offerwall() = default;
    Offerwall(const Offerwall&) = delete;
    Offerwall& operator=(const Offerwall&) = delete;

    virtual bool Start(const std::string& appKey) { return false; }  // false when there is no such service
    virtual bool IsAvailable() { return false; }
    virtual void Show(const std::string& placement) {}
    virtual void RequestCredits() {}
    virtual void SetPaused(bool isPaused) {}

    Event<bool> AvailabilityChanged;
    Event<> Opened, Closed;
    Event<int, const std::string&> ShowFailed, CreditsFailed;  // the service's error code and text
    Event<int, int> Credited;                                  // credits earned now, and in total
};

}  // namespace Ashvane::Engine
