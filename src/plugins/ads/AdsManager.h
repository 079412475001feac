#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/ListenerGroup.h"
#include "engine/data/OrderedMap.h"
#include "plugins/Fwd.h"
#include "plugins/ads/AdDispatcher.h"
#include "plugins/ads/AdsPlayer.h"
#include "plugins/contracts/IAdsProvider.h"

namespace Plexor {

// Starts the networks of ads, keeps the units that they have loaded, and plays the best one. Callers are told once, in
// a later frame, how their ad ended.
class AdsManager : public AdsPlayer, public Ashvane::Engine::Tracked {
public:
    static AdsManager& Instance();
    AdsManager();
    ~AdsManager() override;

    void Initialize(bool isLowPowerDevice);  // once
    void Clear() { m_Listeners.End(); }      // stops listening to loads and ends of ads

    bool IsRewardReady() override;
    bool IsInterstitialReady() override;
    bool IsOfferwallReady(const std::string& network);
    int RewardBufferCount() const { return int(m_RewardReady.size()); }
    int InterstitialBufferCount() const { return int(m_InterstitialReady.size()); }
    std::string RewardVideoStatus() const;  // a line for each loaded unit
    std::string InterstitialStatus() const;

    void PlayReward(Told shown, ToldWhether ended, const std::string& placement) override;
    void PlayInterstitial(Told closed, const std::string& placement) override;
    bool ShowOfferwall(const std::string& network, int waitMilliseconds, ToldWhether opens,
                       ToldWhether closed) override;
    void HandleLoad(AD_Type type) override;

    void ShowBanner() override;
    void HideBanner();
    void ShowMrec() override;
    void HideMrec();
    void UpdateBannerPosition(float x, float y);
    void UpdateMRECPosition(float x, float y);
    void SetBannerWidth(float width);
    void SetMuted(bool muted);
    bool IsMuted() const;
    void SpendCurrency();
    void SetTestDeviceAdvertisingIdentifiers(const std::string& advertisingId);

private:
    using Unit = std::shared_ptr<AdsUnitDefine>;
    struct Video {
        Told Shown;
        ToldWhether Ended;
        float AppearsBefore = 0;  // in real time; 0 once the video is shown
    };

    void AddProviders(bool isLowPowerDevice);
    void Listen();
    IAdsProvider* Provider(const std::string& name) const;
    template <class... P, class... A> void ForMediation(void (IAdsProvider::*act)(P...), const A&... arguments) const;
    bool HasNetwork();
    bool IsReady(const AdDispatcher::Units& loaded, const Unit& probe);
    bool Play(const Unit& unit, const std::string& placement);
    void EndVideo(bool isEarned);

    void OnAdsLoadFinish(const Unit& unit, const SDKError* error);
    void OnAdsPlayFinish(const Unit& unit, const SDKError* error);
    void OnAdsAvailabilityChanged(const Unit& unit, bool state);
    void OnAdsWatched(const Unit& unit);
    void OnAdsClick(const Unit& unit);
    void OnAdsImpression(const Unit& unit);
    void Update(float delta);

    Ashvane::Engine::OrderedMap<std::string, std::unique_ptr<IAdsProvider>> m_PluginsMap;
    const Unit m_RewardReadyParam, m_InterstitialReadyParam;  // arguments of IsAdsReady
    AdDispatcher::Units m_RewardReady, m_InterstitialReady;   // the best one first
    Video m_Video;                                            // the last one that was asked for
    Told m_PlayInterstitialCallback;
    std::deque<std::function<void()>> m_CallbackActionQueue;  // run in the next frame
    Ashvane::Engine::ListenerGroup m_Listeners;               // of loads and ends of ads
    float m_NetworkAsked = -1;                                // in real time; below 0: never
    bool m_HasNetwork = false;
};

}  // namespace Plexor
