/*
 * Plain data passed between the adapters and the kit. Each message about ads or the network
 * extends a common base, which holds the message type, the plugin, a context and an optional
 * error; the remaining structs wrap lists of results or the arguments of a login.
 */
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "kit/services/plugins/UserLogin.h"
#include "plugins/Fwd.h"

// Messages that adapters on the phone's own side can send, by the message types of `Constants`.
namespace Plexor {

struct SDKPluginError {
    std::string pluginId;
    SDKError error;
};

struct MessageBase {
    int msg = 0;
    std::string pluginId, context;
    std::optional<SDKError> error;

    // Resets the base's own fields only. What a derived message adds, such as `newAvailability`,
    // keeps its value.
    void Clear() { *this = {}; }
};

struct MSGAdsLoaded : MessageBase {
    std::shared_ptr<AdsUnitDefine> adsUnit;
};
struct MSGAdsWatched : MessageBase {
    std::shared_ptr<AdsUnitDefine> adsUnit;
};
struct MSGAdsPlayFinished : MessageBase {
    std::shared_ptr<AdsUnitDefine> adsUnit;
};
struct MSGAdsAvailabilityChanged : MessageBase {
    std::shared_ptr<AdsUnitDefine> adsUnit;
    bool newAvailability = false;
};
struct MSGNetworkStatusChanged : MessageBase {
    int newStatus = Constants::kNetworkStatusUnknown;
};

struct RETPluginArray {
    std::vector<PluginDefine> allPlugins;
};
struct RETAdsUnitArray {
    std::vector<std::shared_ptr<AdsUnitDefine>> units;
};
struct PARAMLogin {
    std::vector<int> permissions;
    std::string context;
};

}  // namespace Plexor
