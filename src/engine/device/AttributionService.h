#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Log.h"
#include "engine/device/PortInUse.h"

namespace Ashvane::Engine {

// Finds out which advertisement led to this installation, and counts what the player does for the advertiser. Its
// events come on the main thread, in a later frame. This class itself is what there is without such a service.
class AttributionService : public PortInUse<AttributionService> {
public:
    struct Settings {
        std::string AppToken;                    // never logged
        std::string Environment = "production";  // or "sandbox", where nothing counts
        LogLevel LeastLevel = LogLevel::Log;     // of the lines that `Logged` tells
        std::string Receiver;                    // name of the scene object that the service calls
        bool SendsInBackground = false, BuffersEvents = true, OpensDeferredLinks = true;
        float DelaySeconds = 0;  // before it begins
    };
    struct Occurrence {
        std::string Token;
        std::vector<std::pair<std::string, std::string>> Parameters;
        double Revenue = 0;  // without a currency there was none
        std::string Currency, TransactionId;
    };
    struct Report {  // of an event or a session that was sent, or couldn't be; texts may be empty
        bool IsSession = false, Succeeded = false, WillRetry = false;
        std::string Message, Timestamp, DeviceId, EventToken, CallbackId, Reply;
    };
    struct Source {  // texts may be empty
        std::string TrackerToken, TrackerName, Network, Campaign, AdGroup, Creative, ClickLabel, DeviceId;
    };

    AttributionService() = default;
    virtual ~AttributionService() = default;
    AttributionService(const AttributionService&) = delete;
    AttributionService& operator=(const AttributionService&) = delete;

    virtual bool Start(const Settings& settings) { return false; }  // false: there is none
    virtual void Track(const Occurrence& occurrence) {}
    virtual void SetSessionParameter(const std::string& key, const std::string& value) {}
    virtual void SetPartnerParameter(const std::string& key, const std::string& value) {}
    virtual void SetPushToken(const std::string& token) {}
    virtual std::string DeviceId() { return {}; }
    virtual std::string AdvertisingId() { return {}; }

    Event<const std::string&> Logged;  // a line of the service's own log, without tokens and ids
    Event<const Report&> Reported;
    Event<const std::string&> DeferredLink;  // one that was followed before the app was installed; empty: none
    Event<const Source&> SourceChanged;
};

}  // namespace Ashvane::Engine
