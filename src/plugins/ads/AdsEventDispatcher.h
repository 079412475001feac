#pragma once

#include <memory>

#include "engine/base/Event.h"
#include "engine/base/PerWorld.h"
#include "kit/services/plugins/UserLogin.h"
#include "plugins/ads/AdsUnitDefine.h"

namespace Plexor {

// Events of ads, raised by the networks' adapters. Listeners are called on the adapter's thread, in the order of
// subscription; an exception ends the call and reaches the adapter. The error is null on success.
class AdsEventDispatcher {
public:
    using Unit = std::shared_ptr<AdsUnitDefine>;

    static AdsEventDispatcher& Instance() { return Ashvane::Engine::PerWorld<AdsEventDispatcher>(); }

    Ashvane::Engine::Event<const Unit&, const SDKError*> onAdsLoadFinish, onAdsPlayFinish;
    Ashvane::Engine::Event<const Unit&, bool> onAdsAvailabilityChanged;
    Ashvane::Engine::Event<const Unit&> onAdsImpression, onAdsWatched, onAdsClick;

    void ProcessAdsLoaded(const Unit& unit, const SDKError* error) const { onAdsLoadFinish.Raise(unit, error); }
    void ProcessAdsPlayFinished(const Unit& unit, const SDKError* error) const { onAdsPlayFinish.Raise(unit, error); }
    void ProcessAdsAvailabilityChanged(const Unit& unit, bool state) const {
        onAdsAvailabilityChanged.Raise(unit, state);
    }
    void ProcessAdsImpression(const Unit& unit) const { onAdsImpression.Raise(unit); }
    void ProcessAdsWatched(const Unit& unit) const { onAdsWatched.Raise(unit); }
    void ProcessAdsClick(const Unit& unit) const { onAdsClick.Raise(unit); }
};

}  // namespace Plexor
