#include "plugins/settings/PluginsInfoManager.h"

#include "engine/base/Error.h"
#include "engine/base/PerWorld.h"
#include "engine/data/Read.h"
#include "kit/runtime/helpers/BuiltInText.h"
#include "plugins/settings/EncryptDecrypt.h"

DESCRIBE(Plexor::KVPair, (), key, value);
DESCRIBE(Plexor::AdsPluginInfoBase, (), adsWeight, interstitialWeight, iOSInterstitialPlacementsWithEcpmFloor,
         AndroidInterstitialPlacementsWithEcpmFloor, iOSRewardedPlacementsWithEcpmFloor,
         AndroidRewardedPlacementsWithEcpmFloor, iOSOfferWallPlacements, AndroidOfferWallPlacements,
         iOSBannerPlacementsWithEcpmFloor, AndroidBannerPlacementsWithEcpmFloor, iOSMRECPlacementsWithEcpmFloor,
         AndroidMRECPlacementsWithEcpmFloor);
DESCRIBE(Plexor::AdjustConfigInfo, (), appToken, events, trackers);
DESCRIBE(Plexor::AdmobConfigInfo, (Plexor::AdsPluginInfoBase), iOSAppID, AndroidAppID);
DESCRIBE(Plexor::AdColonyConfigInfo, (Plexor::AdsPluginInfoBase), iOSAppID, iOSZoneID, AndroidAppID, AndroidZoneID);
DESCRIBE(Plexor::AudienceConfigInfo, (Plexor::AdsPluginInfoBase));
DESCRIBE(Plexor::FirebaseConfigInfo, ());
DESCRIBE(Plexor::FacebookConfigInfo, (), AppID);
DESCRIBE(Plexor::ChartboostConfigInfo, (Plexor::AdsPluginInfoBase), iOSAppID, iOSAppSecret, AndroidAppID,
         AndroidAppSecret, supportRewardVideo, supportInterstitial);
DESCRIBE(Plexor::IronSourceConfigInfo, (Plexor::AdsPluginInfoBase), iOSAppKey, AndroidAppKey, ExclusivehMaxiOS,
         ExclusivehMaxAndroid);
DESCRIBE(Plexor::EngineAdsConfigInfo, (Plexor::AdsPluginInfoBase), iOSAppID, AndroidAppID);
DESCRIBE(Plexor::OneSignalConfigInfo, (), appID);
DESCRIBE(Plexor::AppLovinConfigInfo, (Plexor::AdsPluginInfoBase), SDKKey);
DESCRIBE(Plexor::MAXConfigInfo, (Plexor::AdsPluginInfoBase), SDKKey);
DESCRIBE(Plexor::TapjoyConfigInfo, (Plexor::AdsPluginInfoBase), iOSSDKKey, AndroidSDKKey);

namespace Plexor {

using Halvexkit::DebugUtil;
namespace Engine = Ashvane::Engine;

namespace {

using Reader = std::unique_ptr<PluginsInfoBase> (*)(const Engine::Json&, Engine::Faults&);

template <class T> std::unique_ptr<PluginsInfoBase> ReadAs(const Engine::Json& from, Engine::Faults& faults) {
    auto info = std::make_unique<T>();
    Engine::Read(from, *info, faults, Engine::Fit::Record);
    return info;
}

const std::map<std::string, Reader>& Readers() {
    static const std::map<std::string, Reader> readers{
        {"Admob", &ReadAs<AdmobConfigInfo>},           {"Adjust", &ReadAs<AdjustConfigInfo>},
        {"AdColony", &ReadAs<AdColonyConfigInfo>},     {"AudienceNetWork", &ReadAs<AudienceConfigInfo>},
        {"FireBase", &ReadAs<FirebaseConfigInfo>},     {"FaceBook", &ReadAs<FacebookConfigInfo>},
        {"Chartboost", &ReadAs<ChartboostConfigInfo>}, {"IronSource", &ReadAs<IronSourceConfigInfo>},
        {"EngineAds", &ReadAs<EngineAdsConfigInfo>},   {"OneSignal", &ReadAs<OneSignalConfigInfo>},
        {"AppLovin", &ReadAs<AppLovinConfigInfo>},     {"MAX", &ReadAs<MAXConfigInfo>},
        {"Tapjoy", &ReadAs<TapjoyConfigInfo>}};
    return readers;
}

}  // namespace

PluginsInfoManager& PluginsInfoManager::Instance() {
    PluginsInfoManager& manager = Engine::PerWorld<PluginsInfoManager>();
    if (!manager.m_IsRead) manager.Load();
    return manager;
}

void PluginsInfoManager::Load() {
    const std::string text = Halvexkit::BuiltInText("PluginsConfig");
    if (text.empty()) {
        DebugUtil::LogError("the PluginConfig.txt file is not exist!!");
        DebugUtil::LogWarning("Load Plugin Config Failed!!");
    } else {
        m_Map = Read(EncryptDecrypt::Decrypt(text).value_or(""));
        if (!m_Map.empty()) DebugUtil::Log("Load PluginConfig.txt from Resources Complete!");
        m_IsLoaded = true;
    }
    m_IsRead = true;
}

PluginsInfoManager::Map PluginsInfoManager::Read(std::string_view json, std::vector<std::string>* unknown) {
    Engine::Faults faults{.OnlyWhere = true};  // keys stand there
    const Engine::Json document = Engine::Json::Parse(json, "PluginsConfig", faults);
    if (!faults && !document.IsObject()) faults.AddAt("PluginsConfig", "this is no object");
    Map map;
    for (const Engine::Json::Member& member : document["m_Map"].Members()) {
        const auto reader = Readers().find(member.Name);
        if (reader != Readers().end()) {
            map[member.Name] = reader->second(member.Value, faults);
            map[member.Name]->pluginName = member.Name;
        } else if (unknown != nullptr) {
            unknown->push_back(member.Name);
        }
    }
    if (faults) throw Engine::Error(faults.Texts.front());
    return map;
}

}  // namespace Plexor
