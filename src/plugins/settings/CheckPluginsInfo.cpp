/*
 * Deciphers and reads the built-in settings through PluginsInfoManager, then adds what is wrong
 * with them to the caller's faults. The raw document and the typed map are both kept, because each
 * shows something that the other can't: the document still has the names that no reader took, and
 * the map has the lists of units as typed fields. The general checks of names and floors run
 * first, and the needs of two particular services come last.
 */
#include "plugins/settings/CheckPluginsInfo.h"

#include "engine/base/Text.h"
#include "engine/data/Read.h"
#include "kit/runtime/helpers/BuiltInText.h"
#include "kit/services/plugins/Constants.h"
#include "plugins/ads/AdConfig.h"
#include "plugins/settings/PluginsInfoManager.h"

namespace Plexor {

using Ashvane::Engine::Faults;
using Ashvane::Engine::Format;

namespace {

constexpr const char* File = PluginsInfoManager::AuthoredFile;

// Goes through four Android lists by pointers to members, so one loop serves them and each list
// carries the name that the message shows. The iOS lists and the offer walls aren't looked at. A
// unit without a floor among the banners of a network "A" is reported at "plugins.json:
// /m_Map/A/AndroidBannerPlacementsWithEcpmFloor".
void CheckUnits(const AdsPluginInfoBase& network, Faults& faults) {
    using Units = AdsPluginInfoBase::Units;
    constexpr std::pair<const char*, Units AdsPluginInfoBase::*> lists[] = {
        {"AndroidInterstitialPlacementsWithEcpmFloor", &AdsPluginInfoBase::AndroidInterstitialPlacementsWithEcpmFloor},
        {"AndroidRewardedPlacementsWithEcpmFloor", &AdsPluginInfoBase::AndroidRewardedPlacementsWithEcpmFloor},
        {"AndroidBannerPlacementsWithEcpmFloor", &AdsPluginInfoBase::AndroidBannerPlacementsWithEcpmFloor},
        {"AndroidMRECPlacementsWithEcpmFloor", &AdsPluginInfoBase::AndroidMRECPlacementsWithEcpmFloor}};
    for (const auto& [name, list] : lists) {
        for (const KVPair& unit : network.*list) {
            if (AdConfig::FloorOf(unit)) continue;
            faults.AddAt(
                Format("{0}: /m_Map/{1}/{2}", std::string_view(File), network.pluginName, std::string_view(name)),
                Format("the unit \"{0}\" has no floor: its value is the lowest price", unit.key));
        }
    }
}

// Null when the plug-in is absent, and also when its settings are of another type than T. The
// result still belongs to `plugins` and mustn't outlive it.
template <class T> const T* Find(const PluginConfigInfo& plugins, const char* name) {
    const auto found = plugins.m_Map.find(name);
    return found != plugins.m_Map.end() ? dynamic_cast<const T*>(found->second.get()) : nullptr;
}

}  // namespace

void CheckPluginsInfo(Faults& faults) {
    const std::string stored = Halvexkit::BuiltInText("PluginsConfig");
    if (stored.empty()) return;       // this build uses no outside services
    Faults found{.OnlyWhere = true};  // the settings hold keys
    const auto document = PluginsInfoManager::Decipher(stored, found);
    const PluginConfigInfo plugins = PluginsInfoManager::Read(document, found, Ashvane::Engine::Fit::Content);
    // The faults were gathered apart because `found` has its own OnlyWhere flag; the caller's list
    // keeps the flag it came with.
    faults.Texts.insert(faults.Texts.end(), found.Texts.begin(), found.Texts.end());
    // Read skips unknown names without a fault, so a misspelt one would otherwise go unnoticed.
    for (const auto& [name, settings] : document["m_Map"].Members()) {
        if (!plugins.m_Map.contains(name)) faults.AddAt(File, Format("nobody knows a plug-in \"{0}\"", name));
    }
    for (const auto& [name, plugin] : plugins.m_Map) {
        if (const auto* const network = dynamic_cast<const AdsPluginInfoBase*>(plugin.get()))
            CheckUnits(*network, faults);
    }
    const auto* const mediation = Find<MAXConfigInfo>(plugins, Constants::MAX);
    // One empty list is enough for the fault. Settings without this plug-in pass.
    if (mediation != nullptr && (mediation->AndroidRewardedPlacementsWithEcpmFloor.empty() ||
                                 mediation->AndroidInterstitialPlacementsWithEcpmFloor.empty())) {
        faults.AddAt(File, "\"MAX\" needs a unit for videos and one for interstitials: it doesn't start without them");
    }
    const auto* const offerwall = Find<IronSourceConfigInfo>(plugins, Constants::IronSource);
    if (offerwall != nullptr && offerwall->ExclusivehMaxAndroid && offerwall->AndroidOfferWallPlacements.empty())
        faults.AddAt(File, "\"IronSource\" needs a place for its offers: it doesn't start without one");
}

}  // namespace Plexor
