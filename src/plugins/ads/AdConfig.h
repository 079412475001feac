#pragma once

#include <optional>
#include <string>

#include "engine/data/OrderedMap.h"
#include "plugins/Fwd.h"

namespace Plexor {

// Which networks of ads take part, with which weight, and the lowest price of their units. The weights come from the
// plug-in settings at the first start, and from this device's store at all later ones.
class AdConfig {
public:
    using Weights = Ashvane::Engine::OrderedMap<std::string, int>;  // by plug-in, all above 0

    // Keys of the stored weights.
    static constexpr const char *AdGlobalKey = "ad/global", *InterstitialKey = "ad/globalinterstitial",
                                *OfferwallKey = "ad/globalofferwall";

    static AdConfig& Instance();

    void ReloadConfigs();
    // For weights that are delivered while the game runs. Without any weight above 0 nothing changes.
    void UpdateAdConfig(const Weights& weights) { Update(m_AdWeight, weights); }
    void UpdateInterstitialConfig(const Weights& weights) { Update(m_InterstitialWeight, weights); }
    void UpdateOfferwallConfig(const Weights& weights) { Update(m_OfferwallWeight, weights); }

    const Weights& GetAdWeight() const { return m_AdWeight; }
    const Weights& GetInterstitialWeight() const { return m_InterstitialWeight; }
    const Weights& GetOfferwallWeight() const { return m_OfferwallWeight; }
    int GetAdWeightByPluginName(const std::string& name) const;  // 0: the network takes no part
    int GetInterstitialWeightByPluginName(const std::string& name) const;

    static std::optional<float> FloorOf(const KVPair& unit);  // none when it isn't a number
    void ProcessEcpmInfo(const AdsPluginInfoBase& network);   // takes over the lowest prices of its units
    float GetEcpmFloorByAdPlacementID(const std::string& unit) const;

private:
    struct Kind;

    void Reload(const Kind& kind);
    static bool Take(Weights& weights, const Weights& delivered);
    void Update(Weights& weights, const Weights& delivered);
    void SyncAdConfig() const;

    bool m_IsLoaded = false;
    Weights m_AdWeight, m_InterstitialWeight, m_OfferwallWeight;
    Ashvane::Engine::OrderedMap<std::string, float> m_AdUnitPlacementEcpmDic;  // by unit
};

}  // namespace Plexor
