#pragma once

#include <cstdint>
#include <string>

#include "engine/base/PerWorld.h"
#include "engine/base/Ref.h"
#include "kit/services/plugins/UserLogin.h"

// What the kit's services ask of outside services. Whoever serves them puts himself into `SDK`; where nobody does, the
// services do without.
namespace Plexor {

// A service that counts what players do.
class IDataStatProvider : public IServiceProvider {
public:
    virtual void TrackEvent(const std::string& eventId, std::int64_t secondsInUTC, const std::string& information) = 0;
    virtual std::string GetTrackeeID() { return {}; }  // its own name for this device
    virtual std::string GetTrackerUrl(const std::string& name) { return {}; }
};

// Which advertisement led to this installation.
struct Attribution {
    std::string TrackerName, Network, Campaign, AdGroup, Creative, ClickLabel;
};

// The attribution service. Texts are empty until it has answered.
class AdjustPlugin : public IDataStatProvider {
public:
    virtual std::string GetIdfa() = 0;
    virtual std::string InviteCode() = 0;
    virtual const Attribution* AttributionData() = 0;
    virtual void SetSessionParameter(const std::string& key, const std::string& value) = 0;
    virtual void SetPartnerParameter(const std::string& key, const std::string& value) = 0;
    virtual void SetPushToken(const std::string& token) = 0;
    virtual void TrackEventWithToken(const std::string& eventToken) = 0;
};

class SDK {
public:
    static SDK& GetInstance() { return Ashvane::Engine::PerWorld<SDK>(); }

    Ashvane::Engine::Ref<AdjustPlugin> adjustPlugin;
    Ashvane::Engine::Ref<IDataStatProvider> firebasePlugin;  // the analytics suite
    Ashvane::Engine::Ref<IDataStatProvider> dataProvider;    // hears of logins
    Ashvane::Engine::Ref<IUserLogin> loginService, AppleLoginService;
    UserLoginDispatcher loginDispatcher, AppleLoginDispatcher;
};

}  // namespace Plexor
