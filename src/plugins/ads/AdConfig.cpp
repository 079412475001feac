/*
 * Holds the weights of the ad networks for three kinds of ads, and the eCPM floors of interstitial
 * placements. Instance loads them on first use: for each kind, Reload takes the weights from local
 * storage or, if it finds none there, collects them from the plug-in settings. SyncAdConfig then
 * writes all three maps back, and Update does so too after it has accepted new weights.
 */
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

constexpr const char* AdNetworks[] = {Constants::Admob,     Constants::Chartboost, Constants::IronSource,
                                      Constants::EngineAds, Constants::AdColony,   Constants::Audience,
                                      Constants::AppLovin};
constexpr const char* OfferwallNetworks[] = {Constants::Tapjoy, Constants::IronSource};

// The weights stored under this key; none when there are none, or none that can be read.
std::optional<AdConfig::Weights> Stored(const char* key) {
    const std::string text = Halvexkit::Utils::ReadFromLocal(key, {});
    if (text.empty()) return std::nullopt;
    Ashvane::Engine::Faults faults;
    AdConfig::Weights weights;
    const Ashvane::Engine::Json document = Ashvane::Engine::Json::Parse(text, key, faults);
    // Reads only a document that parsed without faults. A fault in either step is logged below and
    // counts as nothing stored, so Reload turns to the settings.
    if (!faults) Ashvane::Engine::Read(document, weights, faults, Ashvane::Engine::Fit::Record);
    if (!faults) return weights;
    DebugUtil::LogError(faults.Text());
    return std::nullopt;
}

// Looks up without inserting; an unknown key gives 0.
template <class Value> Value Known(const Ashvane::Engine::OrderedMap<std::string, Value>& map, const std::string& key) {
    const auto found = map.find(key);
    return found != map.end() ? found->second : Value(0);
}

}  // namespace

// What differs between the three kinds of ads, so that one Reload can serve them all. The member
// pointers choose the map to fill and the field of a network's settings to read.
struct AdConfig::Kind {
    const char* Key;
    Weights AdConfig::* Into;
    int AdsPluginInfoBase::* Weight;
    std::span<const char* const> Networks;  // whose settings are read
    bool HasFloors;
};

// Loading uses other services, so it begins only after this one has been made. Two threads that make services in
// opposite orders would block each other.
AdConfig& AdConfig::Instance() {
    AdConfig& config = Ashvane::Engine::PerWorld<AdConfig>();
    // The flag is set at the end of ReloadConfigs, so a load that throws is tried again at the
    // next call.
    if (!config.m_IsLoaded) config.ReloadConfigs();
    return config;
}

void AdConfig::ReloadConfigs() {
    Reload({AdGlobalKey, &AdConfig::m_AdWeight, &AdsPluginInfoBase::adsWeight, AdNetworks, true});
    Reload(
        {InterstitialKey, &AdConfig::m_InterstitialWeight, &AdsPluginInfoBase::interstitialWeight, AdNetworks, true});
    // Offerwalls share the adsWeight field with the global weights, but only for their own two
    // networks.
    Reload({OfferwallKey, &AdConfig::m_OfferwallWeight, &AdsPluginInfoBase::adsWeight, OfferwallNetworks, false});
    SyncAdConfig();
    m_IsLoaded = true;
}

void AdConfig::Reload(const Kind& kind) {
    Weights& weights = this->*kind.Into;
    if (const std::optional<Weights> stored = Stored(kind.Key)) {
        // Stored weights go before the settings, which are then not read for this kind.
        Take(weights, *stored);
        return;
    }
    weights.clear();
    const PluginsInfoManager& settings = PluginsInfoManager::Instance();
    for (const char* const name : kind.Networks) {
        if (!settings.UsePlugin(name)) continue;
        const auto* const network = settings.GetPluginConfig<AdsPluginInfoBase>(name);
        // A network without settings or with a weight of 0 or less gets no entry, so its getter
        // answers 0.
        if (network == nullptr || network->*kind.Weight <= 0) continue;
        weights[name] = network->*kind.Weight;
        if (kind.HasFloors) ProcessEcpmInfo(*network);
    }
}

// False when no weight is above 0.
bool AdConfig::Take(Weights& weights, const Weights& delivered) {
    // Collected apart, so that a delivery without a usable weight leaves the old ones untouched.
    // Weights of 5, 0 and -2 keep only the 5; 0 and -2 alone change nothing and give false.
    Weights positive;
    for (const auto& [network, weight] : delivered) {
        if (weight > 0) positive[network] = weight;
    }
    if (positive.empty()) return false;
    weights = std::move(positive);
    return true;
}

void AdConfig::Update(Weights& weights, const Weights& delivered) {
    // A rejected delivery changes nothing, so there is nothing to store either.
    if (Take(weights, delivered)) SyncAdConfig();
}

// Without loaded settings all weights are empty. Storing them would leave out all networks for good.
void AdConfig::SyncAdConfig() const {
    if (!PluginsInfoManager::Instance().IsLoaded()) return;
    const std::pair<const char*, const Weights*> stored[] = {
        {AdGlobalKey, &m_AdWeight}, {InterstitialKey, &m_InterstitialWeight}, {OfferwallKey, &m_OfferwallWeight}};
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
    // The whole text has to be a finite number: "1.5" gives 1.5, while "1.5x", an empty text, a
    // leading space and "inf" give none.
    const bool isNumber = error == std::errc() && rest == end && std::isfinite(floor);
    return isNumber ? std::optional(floor) : std::nullopt;
}

void AdConfig::ProcessEcpmInfo(const AdsPluginInfoBase& network) {
    for (const KVPair& unit : network.AndroidInterstitialPlacementsWithEcpmFloor) {
        // A value that can't be read is logged and skipped, and the other placements are still
        // taken. If a key occurs twice, the later readable value stays.
        if (const std::optional<float> floor = FloorOf(unit)) {
            m_AdUnitPlacementEcpmDic[unit.key] = *floor;
        } else {
            DebugUtil::LogError("placement {0} ecpm value format error. value is {1}. error is {2}", unit.key,
                                unit.value, "this is no number");
        }
    }
}

// Gives 0 for a unit without a floor, which a caller can't tell from a floor of 0.
float AdConfig::GetEcpmFloorByAdPlacementID(const std::string& unit) const {
    return Known(m_AdUnitPlacementEcpmDic, unit);
}

}  // namespace Plexor
