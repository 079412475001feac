#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/device/PortInUse.h"

namespace Ashvane::Engine {

// A page of outside offers that earn the player credits. Its events come on the main thread, in a later frame. This
// class itself is what there is without such a service: no offers ever.
class Offerwall : public PortInUse<Offerwall> {
public:
    Offerwall() = default;
    virtual ~Offerwall() = default;
    Offerwall(const Offerwall&) = delete;
    Offerwall& operator=(const Offerwall&) = delete;

    virtual bool Start(const std::string& appKey) { return false; }  // false: there is no such service
    virtual bool IsAvailable() { return false; }
    virtual void Show(const std::string& placement) {}
    virtual void RequestCredits() {}
    virtual void SetPaused(bool isPaused) {}

    Event<bool> AvailabilityChanged;
    Event<> Opened, Closed;
    Event<int, const std::string&> ShowFailed, CreditsFailed;  // its own code, and words
    Event<int, int> Credited;                                  // now, and in all
};

}  // namespace Ashvane::Engine
