#pragma once

#include <memory>
#include <string>
#include <vector>

#include "kit/services/plugins/ServiceProvider.h"
#include "plugins/ads/AdsUnitDefine.h"

namespace Plexor {

// An adapter of a network of ads. Results are reported through `AdsEventDispatcher`.
class IAdsProvider : public IServiceProvider {
public:
    using Unit = std::shared_ptr<AdsUnitDefine>;

    std::string ToString() const { return "[AdProvider.Config myDefine:" + m_PluginDefine.ToString() + "]"; }

    virtual void Initialize() = 0;
    // True: the network was asked to show the ad.
    virtual bool PlayAds(const Unit& unit, const std::string& placement) = 0;
    virtual bool DisposeAd(const Unit& unit) = 0;
    virtual bool IsAdsReady(const Unit& unit) = 0;
    virtual std::vector<Unit> PreloadAds() = 0;
    virtual void SpendCurrency() = 0;  // asks for the currency that the player has earned there
    virtual void SetMuted(bool muted) = 0;
    virtual bool IsMuted() = 0;
    virtual void ShowBanner() = 0;
    virtual void HideBanner() = 0;
    virtual void ShowMRec() = 0;
    virtual void HideMRec() = 0;
    virtual void UpdateBannerPosition(float x, float y) = 0;
    virtual void UpdateMRECPosition(float x, float y) = 0;
    virtual void SetBannerWidth(float width) = 0;
    virtual void SetTestDeviceAdvertisingIdentifiers(const std::string& advertisingId) = 0;
    virtual void HandleLoad(AD_Type type) = 0;

    int m_RewardWeight = 0, m_InterstitialWeight = 0;  // of its units
    // For adapters that load and play by themselves.
    int m_MaxRetryTimes = 0;
    float m_RetryCacheWaitSeconds = 0, m_StartPlayAdsTime = 0;
    AD_PlayingProgress m_VideoPlayProgress = AD_PlayingProgress::Idle;
};

}  // namespace Plexor
