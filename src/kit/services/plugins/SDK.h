#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/PerWorld.h"
#include "engine/base/Ref.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/services/plugins/UserLogin.h"

namespace Plexor {

class AdsEventDispatcher;
class AdsManager;
class GroupLogProvider;

// An analytics service.
class IDataStatProvider : public IServiceProvider {
public:
    virtual void Initialize() = 0;
    virtual void TrackEvent(const std::string& eventId, std::int64_t secondsInUTC, const std::string& information) = 0;
    virtual std::string GetTrackeeID() { return {}; }  // the service's id for this device
    virtual std::string GetTrackerUrl(const std::string& name) { return {}; }
};

// Which advertisement led to this installation.
struct Attribution {
    std::string TrackerName, Network, Campaign, AdGroup, Creative, ClickLabel;
};

// A service that knows which advertisement brought the player. Texts are empty until it has answered.
class IAttributionProvider : public IDataStatProvider {
public:
    virtual std::string GetIdfa() = 0;
    virtual std::string GetInviteCode() = 0;
    virtual const Attribution* GetAdjustAttribution() = 0;
    virtual void SetSessionParameter(const std::string& key, const std::string& value) = 0;
    virtual void SetPartnerParameter(const std::string& key, const std::string& value) = 0;
    virtual void SetPushToken(const std::string& token) = 0;
    virtual void TrackEventWithToken(const std::string& eventToken) = 0;
};

// The outside services of this build. A service that the settings don't name, or that couldn't start, is none, and its
// callers do without it. The members are defined in the plug-in layer, which knows the adapters and starts them.
class SDK {
public:
    static SDK& GetInstance() { return Ashvane::Engine::PerWorld<SDK>(); }

    void Initialize(bool isLowPowerDevice);  // only the first call has an effect, even when it fails; never throws
    static void LoadConfig();                // throws when the settings can't be read
    void DisposePlugin(const std::string& pluginId) const;
    void Clear() {}
    static int GetiOSAddSignInWithAppleState() { return 0; }

    // A listener for the engine's log. Exceptions are reported to the studio's server.
    static void LogMessageReceived(const std::string& message, const std::string& stackTrace,
                                   Ashvane::Engine::LogLevel type);

    // Log lines in a frame of asterisks.
    template <class... A> static void FormatDebug(std::string_view format, const A&... arguments) {
        Halvexkit::DebugUtil::Log(Banner("[Plexor log]", format), arguments...);
    }
    template <class... A> static void FormatWarning(std::string_view format, const A&... arguments) {
        Halvexkit::DebugUtil::LogWarning(Banner("[Plexor warning]", format), arguments...);
    }
    template <class... A> static void FormatError(std::string_view format, const A&... arguments) {
        Halvexkit::DebugUtil::LogError(Banner("[Plexor error]", format), arguments...);
    }

    Ashvane::Engine::Ref<IUserLogin> loginService, AppleLoginService;
    UserLoginDispatcher loginDispatcher, AppleLoginDispatcher;
    Ashvane::Engine::Ref<IAttributionProvider> adjustPlugin;
    Ashvane::Engine::Ref<IDataStatProvider> dataProvider;  // the same as `adjustPlugin`, once that has started
    // The analytics suite; `firebase` is set once it has started.
    Ashvane::Engine::Ref<IDataStatProvider> firebasePlugin, firebase;

    // Set by `Initialize`.
    AdsEventDispatcher* m_AdsDispather = nullptr;
    AdsManager* m_AdsManager = nullptr;
    GroupLogProvider* logService = nullptr;

private:
    static std::string Banner(std::string_view tag, std::string_view text) {
        const std::string line(49, '*'), gap(6, ' ');
        return line + "\n" + line + "\n" + gap + std::string(tag) + gap + std::string(text) + "\n" + line + "\n" +
               line + "\n";
    }

    bool m_Initialized = false;
};

}  // namespace Plexor
