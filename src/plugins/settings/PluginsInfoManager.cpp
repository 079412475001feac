#include "plugins/settings/PluginsInfoManager.h"

#include "engine/base/Error.h"
#include "engine/base/PerWorld.h"
#include "engine/data/Read.h"
#include "kit/runtime/helpers/BuiltInText.h"
#include "kit/services/plugins/Constants.h"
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

using Reader = std::unique_ptr<PluginsInfoBase> (*)(const Engine::Json&, Engine::Faults&, Engine::Fit);

template <class T>
std::unique_ptr<PluginsInfoBase> ReadAs(const Engine::Json& from, Engine::Faults& faults, Engine::Fit fit) {
    auto info = std::make_unique<T>();
    Engine::Read(from, *info, faults, fit);
    return info;
}

const std::map<std::string, Reader>& Readers() {
    static const std::map<std::string, Reader> readers{
        {Constants::Admob, &ReadAs<AdmobConfigInfo>},           {Constants::Adjust, &ReadAs<AdjustConfigInfo>},
        {Constants::AdColony, &ReadAs<AdColonyConfigInfo>},     {Constants::Audience, &ReadAs<AudienceConfigInfo>},
        {Constants::FireBase, &ReadAs<FirebaseConfigInfo>},     {Constants::FaceBook, &ReadAs<FacebookConfigInfo>},
        {Constants::Chartboost, &ReadAs<ChartboostConfigInfo>}, {Constants::IronSource, &ReadAs<IronSourceConfigInfo>},
        {Constants::EngineAds, &ReadAs<EngineAdsConfigInfo>},   {Constants::OneSignal, &ReadAs<OneSignalConfigInfo>},
        {Constants::AppLovin, &ReadAs<AppLovinConfigInfo>},     {Constants::MAX, &ReadAs<MAXConfigInfo>},
        {Constants::Tapjoy, &ReadAs<TapjoyConfigInfo>}};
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
        Engine::Faults faults{.OnlyWhere = true};  // keys stand there
        const auto document = Engine::Json::Parse(EncryptDecrypt::Decrypt(text).value_or(""), "PluginsConfig", faults);
        Map plugins = Read(document, faults, Engine::Fit::Record);
        if (faults) throw Engine::Error(faults.Texts.front());
        m_Map = std::move(plugins);
        if (!m_Map.empty()) DebugUtil::Log("Load PluginConfig.txt from Resources Complete!");
        m_IsLoaded = true;
    }
    m_IsRead = true;
}

PluginsInfoManager::Map PluginsInfoManager::Read(const Engine::Json& document, Engine::Faults& faults,
                                                 Engine::Fit fit) {
    if (!faults && !document.IsObject()) faults.Add(document, "this is no object");
    Map map;
    for (const Engine::Json::Member& member : document["m_Map"].Members()) {
        const auto reader = Readers().find(member.Name);
        if (reader == Readers().end()) continue;
        map[member.Name] = reader->second(member.Value, faults, fit);
        map[member.Name]->pluginName = member.Name;
    }
    return map;
}

}  // namespace Plexor
