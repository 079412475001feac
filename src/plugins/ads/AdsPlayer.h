#pragma once

#include <string>

#include "engine/base/Listener.h"
#include "plugins/ads/AdType.h"

namespace Plexor {

// Plays ads that the networks have loaded. Whether an ad may be shown is decided by AdLogicManager. Callbacks come on
// the main thread, after the call that they belong to has returned.
class AdsPlayer {
public:
    using Told = Ashvane::Engine::Listener<>;
    using ToldWhether = Ashvane::Engine::Listener<bool>;

    virtual ~AdsPlayer() = default;
    virtual bool IsRewardReady() = 0;  // both are false without a network
    virtual bool IsInterstitialReady() = 0;
    // `ended` is called once and tells whether the reward is earned. `shown` comes before it, except for a video that
    // couldn't be shown.
    virtual void PlayReward(Told shown, ToldWhether ended, const std::string& placement) = 0;
    virtual void PlayInterstitial(Told closed, const std::string& placement) = 0;
    virtual void ShowBanner() = 0;
    virtual void ShowMrec() = 0;
    // False when that network has no offerwall. `opens` tells whether it will open, after the wait at the latest.
    virtual bool ShowOfferwall(const std::string& network, int waitMilliseconds, ToldWhether opens,
                               ToldWhether closed) = 0;
    virtual void HandleLoad(AD_Type type) = 0;
};

}  // namespace Plexor
