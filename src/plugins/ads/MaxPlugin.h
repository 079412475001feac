#pragma once

#include <array>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Tracked.h"
#include "engine/device/AdMediation.h"
#include "kit/services/profile/PlayerNews.h"
#include "plugins/contracts/IAdsProvider.h"

namespace Plexor {

// The adapter of the mediation of ad networks. It has one unit of each format, and loads the next ad after each one
// that was shown or failed.
class MaxPlugin : public IAdsProvider, public Ashvane::Engine::Tracked {
public:
    void DisposePlugin(const std::string& name) override;  // not supported: this one and the next throw
    bool DisposeAd(const Unit& unit) override;

    void Initialize() override;  // throws without a unit for videos and one for interstitials
    bool PlayAds(const Unit& unit, const std::string& placement) override;
    bool IsAdsReady(const Unit& unit) override;
    std::vector<Unit> PreloadAds() override { return {}; }
    void HandleLoad(AD_Type type) override;
    void SpendCurrency() override {}
    void SetMuted(bool muted) override;
    bool IsMuted() override;
    void ShowBanner() override;
    void HideBanner() override;
    void ShowMRec() override;
    void HideMRec() override;
    void UpdateBannerPosition(float x, float y) override;
    void UpdateMRECPosition(float x, float y) override;
    void SetBannerWidth(float width) override;
    void SetTestDeviceAdvertisingIdentifiers(const std::string& advertisingId) override;

private:
    Unit UnitOf(Ashvane::Engine::AdFormat format) const;
    void OnStarted();
    void Listen(Ashvane::Engine::AdFormat format);
    void LoadLater(std::string_view kind, const std::string& unit, std::function<void()> load);
    void Load(Ashvane::Engine::AdFormat format);
    void Create(Ashvane::Engine::AdView view, const std::string& unit);
    void OnFrame(float delta);

    void OnLoaded(Ashvane::Engine::AdFormat format);
    void OnLoadFailed(Ashvane::Engine::AdFormat format);
    void OnDisplayed(Ashvane::Engine::AdFormat format);
    void OnDisplayFailed(Ashvane::Engine::AdFormat format);
    void OnClicked(Ashvane::Engine::AdFormat format);
    void OnRewarded(Ashvane::Engine::AdFormat format);
    void OnHidden(Ashvane::Engine::AdFormat format);

    std::array<std::string, 2> m_AdUnitIds;        // by format
    std::string m_BannerAdUnitId, m_MrecAdUnitId;  // empty: there is no such unit
    bool m_IsStarted = false;                      // networks load nothing before
    bool m_WantsInterstitial = false;              // was asked for before the start
    Halvexkit::PlayerNews m_Player;
    bool m_Need_Reward = false;  // of the video that is shown
};

}  // namespace Plexor
