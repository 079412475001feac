#include "plugins/ads/AdConfig.h"

#include <charconv>
#include <cmath>
#include <optional>
#include <span>

#include "engine/base/PerWorld.h"
#include "engine/data/Faults.h"
#include "engine/data/Read.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/helpers/StorageUtils.h"
#include "kit/services/plugins/Constants.h"
#include "plugins/settings/PluginsInfoManager.h"

namespace Plexor {

using Halvexkit::DebugUtil;

namespace {

constexpr const char *AD_GLOBAL_KEY = "ad/global", *AD_INTERSIT_GLOBAL = "ad/globalinterstitial",
                     *AD_OFFERWALL_GLOBAL = "ad/globalofferwall";

constexpr const char* AdNetworks[] = {Constants::Admob,     Constants::Chartboost, Constants::IronSource,
                                      Constants::EngineAds, Constants::AdColony,   Constants::Audience,
                                      Constants::AppLovin};
constexpr const char* OfferwallNetworks[] = {Constants::Tapjoy, Constants::IronSource};

// What is stored under this key; none when nothing is, or nothing that can be read.
std::optional<AdConfig::Weights> Stored(const char* key) {
    const std::string text = Halvexkit::Utils::ReadFromLocal(key, {});
    if (text.empty()) return std::nullopt;
    Ashvane::Engine::Faults faults;
    AdConfig::Weights weights;
    const Ashvane::Engine::Json document = Ashvane::Engine::Json::Parse(text, key, faults);
    if (!faults) Ashvane::Engine::Read(document, weights, faults, Ashvane::Engine::Fit::Record);
    if (!faults) return weights;
    DebugUtil::LogError(faults.Text());
    return std::nullopt;
}

template <class Value> Value Known(const Ashvane::Engine::OrderedMap<std::string, Value>& map, const std::string& key) {
    const auto found = map.find(key);
    return found != map.end() ? found->second : Value(0);
}

}  // namespace

struct AdConfig::Kind {
    const char* Key;
    Weights AdConfig::* Into;
    int AdsPluginInfoBase::* Weight;
    std::span<const char* const> Networks;  // whom the settings are asked for
    bool HasFloors;
};

// Loading uses services that other threads may use, too, each behind its own lock. So it waits until this is made,
// which locks them all.
AdConfig& AdConfig::Instance() {
    AdConfig& config = Ashvane::Engine::PerWorld<AdConfig>();
    if (!config.m_IsLoaded) config.ReloadConfigs();
    return config;
}

void AdConfig::ReloadConfigs() {
    Reload({AD_GLOBAL_KEY, &AdConfig::m_AdWeight, &AdsPluginInfoBase::adsWeight, AdNetworks, true});
    Reload({AD_INTERSIT_GLOBAL, &AdConfig::m_InterstitialWeight, &AdsPluginInfoBase::interstitialWeight, AdNetworks,
            true});
    Reload(
        {AD_OFFERWALL_GLOBAL, &AdConfig::m_OfferwallWeight, &AdsPluginInfoBase::adsWeight, OfferwallNetworks, false});
    SyncAdConfig();
    m_IsLoaded = true;
}

void AdConfig::Reload(const Kind& kind) {
    Weights& weights = this->*kind.Into;
    if (const std::optional<Weights> stored = Stored(kind.Key)) {
        Take(weights, *stored);
        return;
    }
    weights.clear();
    const PluginsInfoManager& settings = PluginsInfoManager::Instance();
    for (const char* const name : kind.Networks) {
        if (!settings.UsePlugin(name)) continue;
        const auto* const network = settings.GetPluginConfig<AdsPluginInfoBase>(name);
        if (network == nullptr || network->*kind.Weight <= 0) continue;
        weights[name] = network->*kind.Weight;
        if (kind.HasFloors) ProcessEcpmInfo(*network);
    }
}

// True when there was something to take.
bool AdConfig::Take(Weights& weights, const Weights& delivered) {
    Weights positive;
    for (const auto& [network, weight] : delivered) {
        if (weight > 0) positive[network] = weight;
    }
    if (positive.empty()) return false;
    weights = std::move(positive);
    return true;
}

void AdConfig::Update(Weights& weights, const Weights& delivered) {
    if (Take(weights, delivered)) SyncAdConfig();
}

// Settings that didn't load are no reason to leave out all networks for good.
void AdConfig::SyncAdConfig() const {
    if (!PluginsInfoManager::Instance().IsLoaded()) return;
    const std::pair<const char*, const Weights*> stored[] = {{AD_GLOBAL_KEY, &m_AdWeight},
                                                             {AD_INTERSIT_GLOBAL, &m_InterstitialWeight},
                                                             {AD_OFFERWALL_GLOBAL, &m_OfferwallWeight}};
    for (const auto& [key, weights] : stored) {
        Halvexkit::Utils::SaveToLocal(key, Ashvane::Engine::Write(*weights).Text());
    }
}

int AdConfig::GetAdWeightByPluginName(const std::string& name) const { return Known(m_AdWeight, name); }
int AdConfig::GetInterstitialWeightByPluginName(const std::string& name) const {
    return Known(m_InterstitialWeight, name);
}

std::optional<float> AdConfig::FloorOf(const KVPair& unit) {
    float floor = 0;
    const char *const begin = unit.value.data(), *const end = begin + unit.value.size();
    const auto [rest, error] = std::from_chars(begin, end, floor);
    const bool isNumber = error == std::errc() && rest == end && std::isfinite(floor);
    return isNumber ? std::optional(floor) : std::nullopt;
}

void AdConfig::ProcessEcpmInfo(const AdsPluginInfoBase& network) {
    for (const KVPair& unit : network.AndroidInterstitialPlacementsWithEcpmFloor) {
        if (const std::optional<float> floor = FloorOf(unit)) {
            m_AdUnitPlacementEcpmDic[unit.key] = *floor;
        } else {
            DebugUtil::LogError("placement {0} ecpm value format error. value is {1}", unit.key, unit.value);
        }
    }
}

float AdConfig::GetEcpmFloorByAdPlacementID(const std::string& unit) const {
    return Known(m_AdUnitPlacementEcpmDic, unit);
}

}  // namespace Plexor
