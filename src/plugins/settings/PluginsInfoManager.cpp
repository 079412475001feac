/*
 * Turns the built-in text into typed settings and keeps them for the rest of the program.
 * LoadPluginConfig fetches the text, Decipher makes a document of it, and Read picks a reader for
 * each plug-in by name and collects the results in a map. Faults are passed along through these
 * steps and become an exception at the end of LoadPluginConfig. Decipher and Read are also usable
 * on their own by a caller that wants the list of faults instead.
 */
#include "plugins/settings/PluginsInfoManager.h"

#include "engine/base/Error.h"
#include "engine/base/PerWorld.h"
#include "engine/data/Read.h"
#include "kit/runtime/helpers/BuiltInText.h"
#include "kit/services/plugins/Constants.h"
#include "plugins/settings/EncryptDecrypt.h"

// The parentheses name the described base, so a derived type lists just the fields it adds. A
// field that is added to a struct in PluginsInfo.h needs its place here as well.
DESCRIBE(Plexor::KVPair, (), key, value);
DESCRIBE(Plexor::PluginsInfoBase, (), pluginName);
DESCRIBE(Plexor::AdsPluginInfoBase, (Plexor::PluginsInfoBase), adsWeight, interstitialWeight,
         iOSInterstitialPlacementsWithEcpmFloor, AndroidInterstitialPlacementsWithEcpmFloor,
         iOSRewardedPlacementsWithEcpmFloor, AndroidRewardedPlacementsWithEcpmFloor, iOSOfferWallPlacements,
         AndroidOfferWallPlacements, iOSBannerPlacementsWithEcpmFloor, AndroidBannerPlacementsWithEcpmFloor,
         iOSMRECPlacementsWithEcpmFloor, AndroidMRECPlacementsWithEcpmFloor);
DESCRIBE(Plexor::AdjustConfigInfo, (Plexor::PluginsInfoBase), appToken, events, trackers);
DESCRIBE(Plexor::AdmobConfigInfo, (Plexor::AdsPluginInfoBase), iOSAppID, AndroidAppID);
DESCRIBE(Plexor::AdColonyConfigInfo, (Plexor::AdsPluginInfoBase), iOSAppID, iOSZoneID, AndroidAppID, AndroidZoneID);
DESCRIBE(Plexor::AudienceConfigInfo, (Plexor::AdsPluginInfoBase));
DESCRIBE(Plexor::FirebaseConfigInfo, (Plexor::PluginsInfoBase));
DESCRIBE(Plexor::FacebookConfigInfo, (Plexor::PluginsInfoBase), AppID);
DESCRIBE(Plexor::ChartboostConfigInfo, (Plexor::AdsPluginInfoBase), iOSAppID, iOSAppSecret, AndroidAppID,
         AndroidAppSecret, supportRewardVideo, supportInterstitial);
DESCRIBE(Plexor::IronSourceConfigInfo, (Plexor::AdsPluginInfoBase), iOSAppKey, AndroidAppKey, ExclusivehMaxiOS,
         ExclusivehMaxAndroid);
DESCRIBE(Plexor::EngineAdsConfigInfo, (Plexor::AdsPluginInfoBase), iOSAppID, AndroidAppID);
DESCRIBE(Plexor::OneSignalConfigInfo, (Plexor::PluginsInfoBase), appID);
DESCRIBE(Plexor::AppLovinConfigInfo, (Plexor::AdsPluginInfoBase), SDKKey);
DESCRIBE(Plexor::MAXConfigInfo, (Plexor::AdsPluginInfoBase), SDKKey);
DESCRIBE(Plexor::TapjoyConfigInfo, (Plexor::AdsPluginInfoBase), iOSSDKKey, AndroidSDKKey);

namespace Plexor {

using Halvexkit::DebugUtil;
namespace Engine = Ashvane::Engine;

namespace {

using Reader = std::unique_ptr<PluginsInfoBase> (*)(const Engine::Json&, Engine::Faults&, Engine::Fit);

// Gives the reading of each type the same signature, so that plain function pointers fit into one
// table. The result is handed on as a pointer to the base, whose virtual destructor lets the map
// delete it properly and whose type lets GetPluginConfig cast it back.
template <class T>
std::unique_ptr<PluginsInfoBase> ReadAs(const Engine::Json& from, Engine::Faults& faults, Engine::Fit fit) {
    auto info = std::make_unique<T>();
    Engine::Read(from, *info, faults, fit);
    return info;
}

// Decides which plug-ins are known. A new one needs a struct, a DESCRIBE and an entry here;
// without the entry Read leaves it out and CheckPluginsInfo reports its name. The table is built
// at the first call.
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
    if (manager.m_IsRead) return manager;
    // May throw, in which case m_IsRead below stays false and the next call loads again.
    manager.m_ConfigInfo = LoadPluginConfig(true);
    if (!manager.m_ConfigInfo) DebugUtil::LogWarning("Load Plugin Config Failed!!");
    // Set even when there was no text, so its absence is logged once and not at each use.
    manager.m_IsRead = true;
    return manager;
}

// With `autoDecrypt` false the text is parsed as plain JSON. None stands for a missing text alone:
// a document without known plug-ins still gives a value with an empty map, so IsLoaded is true and
// UsePlugin is false for each name.
std::optional<PluginConfigInfo> PluginsInfoManager::LoadPluginConfig(bool autoDecrypt) {
    const std::string text = Halvexkit::BuiltInText("PluginsConfig");
    if (text.empty()) {
        DebugUtil::LogError("the PluginConfig.txt file is not exist!!");
        return std::nullopt;
    }
    Engine::Faults faults{.OnlyWhere = true};  // the settings hold keys
    const Engine::Json document =
        autoDecrypt ? Decipher(text, faults) : Engine::Json::Parse(text, AuthoredFile, faults);
    PluginConfigInfo info = Read(document, faults, Engine::Fit::Record);
    // Parsing and reading have both added to the same list by now. The exception carries its first
    // entry, and the half-read settings are dropped.
    if (faults) throw Engine::Error(faults.Texts.front());
    if (!info.m_Map.empty()) DebugUtil::Log("Load PluginConfig.txt from Resources Complete!");
    return info;
}

// On failure the fault is the real result, and the empty document merely lets the caller go on to
// Read. The message names the key's setting, not its value.
Engine::Json PluginsInfoManager::Decipher(const std::string& text, Engine::Faults& faults) {
    if (const std::optional<std::string> json = EncryptDecrypt::Decrypt(text))
        return Engine::Json::Parse(*json, AuthoredFile, faults);
    faults.Texts.emplace_back("PluginsConfig isn't enciphered under this deployment's m_PluginsConfigKey");
    return {};
}

PluginConfigInfo PluginsInfoManager::Read(const Engine::Json& document, Engine::Faults& faults, Engine::Fit fit) {
    // Skipped when there is a fault already: after a failed Decipher the document is empty, and a
    // second message would hide the cause.
    if (!faults && !document.IsObject()) faults.Add(document, "this is no object");
    PluginConfigInfo info;
    for (const Engine::Json::Member& member : document["m_Map"].Members()) {
        const auto reader = Readers().find(member.Name);
        if (reader == Readers().end()) continue;
        // The reference is to the map's own element, so the name below is set on the stored
        // settings.
        auto& plugin = info.m_Map[member.Name] = reader->second(member.Value, faults, fit);
        // Set after reading, so the map's key wins over a `pluginName` in the document. CheckUnits
        // builds its paths from it.
        plugin->pluginName = member.Name;
    }
    return info;
}

}  // namespace Plexor
