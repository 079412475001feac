#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/device/PortInUse.h"
#include "engine/loop/Pending.h"

namespace Ashvane::Engine {

// An outside service for analytics, crash reports, remote configuration, push messages and links. Events are raised on
// the main thread, in a later frame. This base class is the implementation without the service.
class AnalyticsSuite : public PortInUse<AnalyticsSuite> {
public:
    struct Fetch {
        enum class Outcome { Success, Failure, Pending };
        enum class Reason { Invalid, Throttled, Error };

        Outcome Last = Outcome::Pending;
        Reason Why = Reason::Invalid;
        std::string Time;  // time of the fetch; when throttled, the end of the throttling
    };
    struct Link {
        std::string Address, Host, HostType, Query;  // HostType: "Dns", "IPv4", "IPv6" or "Basic"
    };

    AnalyticsSuite() = default;
    virtual ~AnalyticsSuite() = default;
    AnalyticsSuite(const AnalyticsSuite&) = delete;
    AnalyticsSuite& operator=(const AnalyticsSuite&) = delete;

    virtual Pending<std::string> CheckDependencies();  // "Available", or what is missing
    virtual void LogEvent(const std::string& name, const std::string& parameter = {}) {}
    virtual void SetUser(const std::string& id) {}
    virtual void SetCrashReportUser(const std::string& id) {}
    virtual void ReportException(const std::string& type, const std::string& text, const std::string& stackTrace) {}
    virtual void ListenForMessages() {}  // TokenReceived and MessageReceived are raised only after this call

    // Values of the remote configuration; "" or false when unknown.
    virtual std::string Text(const std::string& key) { return {}; }
    virtual bool Flag(const std::string& key) { return false; }
    virtual Pending<Fetch> FetchValues(float cacheSeconds);
    virtual void ActivateValues() {}  // makes the fetched values the current ones

    Event<const std::string&> TokenReceived;  // address of this installation for push messages; a secret, never log it
    Event<const std::string&> MessageReceived;  // the sender
    Event<const Link&> LinkReceived;
};

// Links that open the app, with their address and query.
class DeepLinks : public PortInUse<DeepLinks> {
public:
    Event<const std::string&, const std::string&> Activated;
};

}  // namespace Ashvane::Engine
