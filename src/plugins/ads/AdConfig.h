#pragma once

#include <optional>
#include <string>

#include "engine/data/OrderedMap.h"
#include "plugins/Fwd.h"

namespace Plexor {

// Which networks of ads take part, with which weight, and for how much a unit sells at least. The weights come from the
// plug-in settings at the first start and from this device's store ever after.
class AdConfig {
public:
    using Weights = Ashvane::Engine::OrderedMap<std::string, int>;  // by plug-in, all above 0

    static AdConfig& Instance();

    void ReloadConfigs();
    // What was delivered while the game runs. Without any weight above 0 nothing changes.
    void UpdateAdConfig(const Weights& weights) { Update(m_AdWeight, weights); }
    void UpdateInterstitialConfig(const Weights& weights) { Update(m_InterstitialWeight, weights); }
    void UpdateOfferwallConfig(const Weights& weights) { Update(m_OfferwallWeight, weights); }

    const Weights& GetAdWeight() const { return m_AdWeight; }
    const Weights& GetInterstitialWeight() const { return m_InterstitialWeight; }
    const Weights& GetOfferwallWeight() const { return m_OfferwallWeight; }
    int GetAdWeightByPluginName(const std::string& name) const;  // 0: it takes no part
    int GetInterstitialWeightByPluginName(const std::string& name) const;

    static std::optional<float> FloorOf(const KVPair& unit);  // none when it isn't a number
    void ProcessEcpmInfo(const AdsPluginInfoBase& network);   // takes over its floors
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
