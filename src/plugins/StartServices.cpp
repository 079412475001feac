/*
 * Starts the deep links, the plug-ins that the settings switch on, and the ads, and hands the
 * adapters to SDK. StartServices makes sure that this happens once and puts a guard around the
 * whole, while StartThose guards each adapter and the ads separately. The adapters live in a
 * per-world object, because SDK keeps pointers to them.
 */
#include "plugins/StartServices.h"

#include "engine/base/Error.h"
#include "engine/base/PerWorld.h"
#include "engine/net/HttpCall.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/device/DeviceHelper.h"
#include "kit/runtime/device/HalvexNativeBridge.h"
#include "kit/services/plugins/SDK.h"
#include "plugins/ads/AdsManager.h"
#include "plugins/analytics/DeepLinkPlugin.h"
#include "plugins/analytics/FirebasePlugin.h"
#include "plugins/attribution/AdjustAdapter.h"
#include "plugins/login/FacebookSDKPlugin.h"
#include "plugins/settings/PluginsInfoManager.h"
#include "plugins/simulated/SimulatedAds.h"

namespace Plexor {

using Halvexkit::DebugUtil;

namespace {

struct Adapters {
    bool AreStarted = false;
    FirebasePlugin Analytics;
    FacebookSDKPlugin Login;
    AdjustAdapter Attribution;
};

template <class F> void Guarded(const char* failure, F start) {
    try {
        start();
    } catch (...) {
        DebugUtil::LogError(failure + Ashvane::Engine::Describe(std::current_exception()));
    }
}

void StartThose(const PluginsInfoManager& settings, Adapters& adapters, bool isLowPowerDevice) {
    SDK& services = SDK::GetInstance();
    DeepLinkPlugin::Instance().Init();
    if (settings.UsePlugin("FireBase")) {
        // Set before the start, so it stays set even if Initialize throws. loginService and
        // dataProvider are set only after a successful start.
        services.firebasePlugin = &adapters.Analytics;
        Guarded("Firebase初始化失败 原因：", [&] { adapters.Analytics.Initialize(); });
    }
    if (settings.UsePlugin("FaceBook")) {
        Guarded("Facebook初始化失败 原因：", [&] {
            adapters.Login.Initialize();
            services.loginService = &adapters.Login;
        });
    }
    if (settings.UsePlugin("Adjust")) {
        services.adjustPlugin = &adapters.Attribution;
        Guarded("Adjust初始化失败 原因：", [&] {
            adapters.Attribution.Initialize();
            services.dataProvider = &adapters.Attribution;
        });
    }
    // The ads start whatever the settings say about the plug-ins above, and also after one of
    // these has failed.
    Guarded("广告系统初始化失败 原因：", [&] {
        SimulatedAds::UseIfAsked();
        AdsManager::Instance().Initialize(isLowPowerDevice);
    });
}

}  // namespace

void StartServices(bool isLowPowerDevice) {
    Adapters& adapters = Ashvane::Engine::PerWorld<Adapters>();
    // The flag belongs to the per-world object, so the start happens once in each world. It is set
    // first, so a failed start isn't repeated.
    if (std::exchange(adapters.AreStarted, true)) return;
    Guarded("exceptions :", [&] { StartThose(PluginsInfoManager::Instance(), adapters, isLowPowerDevice); });
    // Outside the guard, so this and the ad request still run when StartThose has thrown.
    Ashvane::Engine::SetUserAgent(Halvexkit::DeviceHelper::GetUserAgent());
    Halvexkit::HalvexNativeBridge::RequestAndLoadInterstitialAd();
}

}  // namespace Plexor
