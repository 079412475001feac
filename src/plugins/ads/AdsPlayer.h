#pragma once

#include <string>

#include "engine/base/Listener.h"
#include "plugins/ads/AdType.h"

namespace Plexor {

// Plays what the networks have loaded. It doesn't ask whether an ad may come: AdLogicManager does. Calls back on the
// main thread, after its own function has returned.
class AdsPlayer {
public:
    using Told = Ashvane::Engine::Listener<>;
    using ToldWhether = Ashvane::Engine::Listener<bool>;

    virtual ~AdsPlayer() = default;
    virtual bool IsRewardReady() = 0;  // both are false without a network
    virtual bool IsInterstitialReady() = 0;
    // `ended` comes once, with whether the reward is earned. A film that can't be shown after all ends without `shown`;
    // an earned one was shown.
    virtual void PlayReward(Told shown, ToldWhether ended, const std::string& placement) = 0;
    virtual void PlayInterstitial(Told closed, const std::string& placement) = 0;
    virtual void ShowBanner() = 0;
    virtual void ShowMrec() = 0;
    // False when that network has none. `opens`: whether it is about to open, after the wait at the latest.
    virtual bool ShowOfferwall(const std::string& network, int waitMilliseconds, ToldWhether opens,
                               ToldWhether closed) = 0;
    virtual void HandleLoad(AD_Type type) = 0;
};

}  // namespace Plexor
