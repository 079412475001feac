/*
 * Starts the plug-ins that the settings switch on and publishes them through the fields of SDK.
 * Initialize does this once, in a fixed order: deep links, adapters, ads, and then the log
 * service. Each adapter and the ads start under a guard of their own, so a failure is logged and
 * the next one still gets its turn. The other methods pass on disposal and report exceptions to
 * analytics.
 */
#include "kit/services/plugins/SDK.h"

#include <ranges>
#include <utility>

#include "engine/base/Error.h"
#include "engine/net/HttpCall.h"
#include "kit/protocol/schema/bi.pb.h"
#include "kit/runtime/device/DeviceHelper.h"
#include "kit/runtime/device/HalvexNativeBridge.h"
#include "kit/services/analytics/BIManager.h"
#include "plugins/ads/AdsEventDispatcher.h"
#include "plugins/ads/AdsManager.h"
#include "plugins/analytics/DeepLinkPlugin.h"
#include "plugins/analytics/FirebasePlugin.h"
#include "plugins/attribution/AdjustPlugin.h"
#include "plugins/contracts/GroupServiceProvider.h"
#include "plugins/login/FacebookSDKPlugin.h"
#include "plugins/settings/PluginsInfoManager.h"
#include "plugins/simulated/SimulatedAds.h"

namespace Plexor {

using Halvexkit::DebugUtil;

namespace {

// SDK receives the addresses of these members, so this object has to live as long as SDK uses
// them. It is therefore kept per world and not on the stack of Initialize.
struct Adapters {
    FirebasePlugin Analytics;
    FacebookSDKPlugin Login;
    AdjustPlugin Attribution;
    GroupLogProvider Logs;
};

// Catches whatever the step throws, also types that don't derive from std::exception, and logs it
// behind the given text.
template <class F> void Guarded(const char* failure, F start) {
    try {
        start();
    } catch (...) {
        DebugUtil::LogError(failure + Ashvane::Engine::Describe(std::current_exception()));
    }
}

// `firebasePlugin` and `adjustPlugin` are set as soon as their adapters are made, `firebase` and `dataProvider` only
// when these have started.
void StartAdapters(SDK& services, Adapters& adapters, const PluginsInfoManager& settings) {
    if (settings.UsePlugin(Constants::FireBase)) {
        services.firebasePlugin = &adapters.Analytics;
        Guarded("Firebase初始化失败 原因：", [&] {
            adapters.Analytics.Initialize();
            services.firebase = &adapters.Analytics;
        });
    }
    if (settings.UsePlugin(Constants::FaceBook)) {
        Guarded("Facebook初始化失败 原因：", [&] {
            adapters.Login.Initialize();
            services.loginService = &adapters.Login;
        });
    }
    if (settings.UsePlugin(Constants::Adjust)) {
        services.adjustPlugin = &adapters.Attribution;
        Guarded("Adjust初始化失败 原因：", [&] {
            adapters.Attribution.Initialize();
            services.dataProvider = &adapters.Attribution;
        });
    }
}

void StartAds(SDK& services, bool isLowPowerDevice) {
    // Set outside the guard, so it is there even when the ads fail to start.
    services.m_AdsDispather = &AdsEventDispatcher::Instance();
    Guarded("广告系统初始化失败 原因：", [&] {
        SimulatedAds::UseIfAsked();
        // Stored before the start, so DisposePlugin can still clear a manager whose Initialize has
        // thrown.
        services.m_AdsManager = &AdsManager::Instance();
        services.m_AdsManager->Initialize(isLowPowerDevice);
    });
}

}  // namespace

void SDK::LoadConfig() { PluginsInfoManager::Instance(); }

void SDK::Initialize(bool isLowPowerDevice) {
    // The flag is set before the work begins, so a start that failed isn't tried again by a later
    // call.
    if (std::exchange(m_Initialized, true)) return;
    // Catches what the inner guards don't cover. If the deep links throw, for example, all the
    // steps after them are skipped.
    Guarded("exceptions :", [&] {
        const PluginsInfoManager& settings = PluginsInfoManager::Instance();
        Adapters& adapters = Ashvane::Engine::PerWorld<Adapters>();
        DeepLinkPlugin::Instance().Init();
        StartAdapters(*this, adapters, settings);
        StartAds(*this, isLowPowerDevice);
        logService = &adapters.Logs;
        Ashvane::Engine::SetUserAgent(Halvexkit::DeviceHelper::GetUserAgent());
        DebugUtil::LogError("Request Native Ads");
        Halvexkit::HalvexNativeBridge::RequestAndLoadInterstitialAd();
    });
}

void SDK::DisposePlugin(const std::string& pluginId) const {
    // A service is unset when its plug-in is off, when its start failed or before Initialize,
    // hence the checks.
    if (loginService) loginService->DisposePlugin(pluginId);
    if (m_AdsManager != nullptr) m_AdsManager->Clear();
    if (logService != nullptr) logService->DisposePlugin(pluginId);
    FormatDebug("Plexor.DisposePlugin ----> {0} is disposed!", pluginId);
}

void SDK::LogMessageReceived(const std::string& message, const std::string& stackTrace,
                             Ashvane::Engine::LogLevel type) {
    if (type != Ashvane::Engine::LogLevel::Exception) return;
    Halvexkit::Network::API::Protocol::BiEventCommon::ErrorEvent event;
    event.set_errmsg(message);
    event.set_log_type("Exception");
    // One entry for each line of the trace: "a\nb" gives "a" and "b", and a newline at the end
    // adds an empty entry.
    for (const auto line : stackTrace | std::views::split('\n'))
        event.add_stacks(std::string(line.begin(), line.end()));
    Halvexkit::BIManager::Instance().SendErrorEvent(event);
}

}  // namespace Plexor
