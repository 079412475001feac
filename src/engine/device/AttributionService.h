#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Log.h"
#include "engine/device/PortInUse.h"

namespace Ashvane::Engine {

// Install attribution: finds out which advertisement led to this installation, and reports the player's actions to the
// advertiser. Events are raised on the main thread, in a later frame. This base class is the implementation without
// such a service.
class AttributionService : public PortInUse<AttributionService> {
public:
    struct Settings {
        std::string AppToken;                    // a secret, never log it
        std::string Environment = "production";  // or "sandbox" for tests
        LogLevel LeastLevel = LogLevel::Log;     // lowest level of the lines that `Logged` gets
        std::string Receiver;                    // name of the scene object that receives the service's calls
        bool SendsInBackground = false, BuffersEvents = true, OpensDeferredLinks = true;
        float DelaySeconds = 0;  // delay of the first session
    };
    struct Occurrence {
        std::string Token;
        std::vector<std::pair<std::string, std::string>> Parameters;
        double Revenue = 0;  // only counts with a currency
        std::string Currency, TransactionId;
    };
    struct Report {  // the result of sending an event or a session; texts may be ""
        bool IsSession = false, Succeeded = false, WillRetry = false;
        std::string Message, Timestamp, DeviceId, EventToken, CallbackId, Reply;
    };
    struct Source {  // the advertisement that led to this installation; texts may be ""
        std::string TrackerToken, TrackerName, Network, Campaign, AdGroup, Creative, ClickLabel, DeviceId;
    };

    AttributionService() = default;
    virtual ~AttributionService() = default;
    AttributionService(const AttributionService&) = delete;
    AttributionService& operator=(const AttributionService&) = delete;

    virtual bool Start(const Settings& settings) { return false; }  // false when there is no such service
    virtual void Track(const Occurrence& occurrence) {}
    virtual void SetSessionParameter(const std::string& key, const std::string& value) {}
    virtual void SetPartnerParameter(const std::string& key, const std::string& value) {}
    virtual void SetPushToken(const std::string& token) {}
    virtual std::string DeviceId() { return {}; }
    virtual std::string AdvertisingId() { return {}; }

    Event<const std::string&> Logged;  // a line of the service's own log, without tokens and ids
    Event<const Report&> Reported;
    // A link that the player followed before installing the app; "" when there is none.
    Event<const std::string&> DeferredLink;
    Event<const Source&> SourceChanged;
};

}  // namespace Ashvane::Engine
