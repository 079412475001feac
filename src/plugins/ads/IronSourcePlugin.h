#pragma once

#include <string>
#include <vector>

#include "engine/base/Tracked.h"
#include "plugins/contracts/IAdsProvider.h"

namespace Plexor {

// The adapter of the offerwall. It waits a while for an offerwall that isn't available yet, and reports the currency
// that players earn there. It has no other ads.
class IronSourcePlugin : public IAdsProvider, public Ashvane::Engine::Tracked {
public:
    void Initialize() override;  // throws when the settings name no place for the offerwall
    bool PlayAds(const Unit& unit, const std::string& placement) override;
    bool IsAdsReady(const Unit&) override { return true; }
    std::vector<Unit> PreloadAds() override { return {}; }
    void SpendCurrency() override;

    // Not supported: these throw.
    void DisposePlugin(const std::string& pluginName) override;
    bool DisposeAd(const Unit& unit) override;
    void SetMuted(bool muted) override;
    bool IsMuted() override;

    void ShowBanner() override {}
    void HideBanner() override {}
    void ShowMRec() override {}
    void HideMRec() override {}
    void UpdateBannerPosition(float, float) override {}
    void UpdateMRECPosition(float, float) override {}
    void SetBannerWidth(float) override {}
    void SetTestDeviceAdvertisingIdentifiers(const std::string&) override {}
    void HandleLoad(AD_Type) override {}

private:
    using Told = Ashvane::Engine::Listener<bool>;

    void OnAvailabilityChanged(bool isAvailable);
    void OnWaited();
    void OnOpened();
    void OnClosed();
    void OnShowFailed(int code, const std::string& description);
    void OnCredited(int credits, int totalCredits);
    void OnCreditsFailed(int code, const std::string& description);
    void EndRequest(bool isShown);

    std::string m_PlacementName;
    bool m_Requesting = false;  // a request waits for the offerwall
    Told m_ShowPreCallback, m_ShowPostCallback;
};

}  // namespace Plexor
