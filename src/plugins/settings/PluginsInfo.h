#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

// A deployment's settings for each outside service. They hold keys, so they are never logged.
namespace Plexor {

struct KVPair {
    std::string key, value;
};

struct PluginsInfoBase {
    virtual ~PluginsInfoBase() = default;
    std::string pluginName;
};

// A network of ads. Each unit is listed with its lowest price.
struct AdsPluginInfoBase : PluginsInfoBase {
    using Units = std::vector<KVPair>;

    int adsWeight = 0, interstitialWeight = 0;
    Units iOSInterstitialPlacementsWithEcpmFloor, AndroidInterstitialPlacementsWithEcpmFloor;
    Units iOSRewardedPlacementsWithEcpmFloor, AndroidRewardedPlacementsWithEcpmFloor;
    Units iOSOfferWallPlacements, AndroidOfferWallPlacements;
    Units iOSBannerPlacementsWithEcpmFloor, AndroidBannerPlacementsWithEcpmFloor;
    Units iOSMRECPlacementsWithEcpmFloor, AndroidMRECPlacementsWithEcpmFloor;
};

struct AdjustConfigInfo : PluginsInfoBase {
    std::string appToken;
    std::vector<KVPair> events, trackers;  // a token for each name

    std::string GetValue(const std::string& key) const { return Find(events, key); }  // empty when there is none
    std::string GetTrackerToken(const std::string& name) const { return Find(trackers, name); }

private:
    static std::string Find(const std::vector<KVPair>& pairs, const std::string& key) {
        for (const KVPair& pair : pairs) {
            if (pair.key == key) return pair.value;
        }
        return {};
    }
};

struct AdmobConfigInfo : AdsPluginInfoBase {
    std::string iOSAppID, AndroidAppID;
};
struct AdColonyConfigInfo : AdsPluginInfoBase {
    std::string iOSAppID, iOSZoneID, AndroidAppID, AndroidZoneID;
};
struct AudienceConfigInfo : AdsPluginInfoBase {};
struct FirebaseConfigInfo : PluginsInfoBase {};
struct FacebookConfigInfo : PluginsInfoBase {
    std::string AppID;
};
struct ChartboostConfigInfo : AdsPluginInfoBase {
    std::string iOSAppID, iOSAppSecret, AndroidAppID, AndroidAppSecret;
    bool supportRewardVideo = false, supportInterstitial = false;
};
struct IronSourceConfigInfo : AdsPluginInfoBase {
    std::string iOSAppKey, AndroidAppKey;
    bool ExclusivehMaxiOS = false, ExclusivehMaxAndroid = false;
};
struct EngineAdsConfigInfo : AdsPluginInfoBase {
    std::string iOSAppID, AndroidAppID;
};
struct OneSignalConfigInfo : PluginsInfoBase {
    std::string appID;
};
struct AppLovinConfigInfo : AdsPluginInfoBase {
    std::string SDKKey;
};
struct MAXConfigInfo : AdsPluginInfoBase {
    std::string SDKKey;
};
struct TapjoyConfigInfo : AdsPluginInfoBase {
    std::string iOSSDKKey, AndroidSDKKey;
};

struct PluginConfigInfo {
    std::map<std::string, std::unique_ptr<PluginsInfoBase>> m_Map;  // by plug-in
};

// Classes that serve the plug-ins, in the kit's code and on the phone's own side.
struct SDKJsonConfig {
    struct PluginJsonConfig {
        std::string id, className;
        std::vector<int> services;  // kinds, see `Constants`
        std::string appId;
    };
    std::vector<PluginJsonConfig> managed, native;
};

}  // namespace Plexor
