#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/device/PortInUse.h"
#include "engine/loop/Pending.h"

namespace Ashvane::Engine {

// An outside service for analytics, crash reports, values that can be changed from afar, messages and links. Its events
// come on the main thread, in a later frame. This class itself is what there is without it.
class AnalyticsSuite : public PortInUse<AnalyticsSuite> {
public:
    struct Fetch {
        enum class Outcome { Success, Failure, Pending };
        enum class Reason { Invalid, Throttled, Error };

        Outcome Last = Outcome::Pending;
        Reason Why = Reason::Invalid;
        std::string Time;  // of the fetch; when throttled, until when
    };
    struct Link {
        std::string Address, Host, HostType, Query;  // the type: "Dns", "IPv4", "IPv6" or "Basic"
    };

    AnalyticsSuite() = default;
    virtual ~AnalyticsSuite() = default;
    AnalyticsSuite(const AnalyticsSuite&) = delete;
    AnalyticsSuite& operator=(const AnalyticsSuite&) = delete;

    virtual Pending<std::string> CheckDependencies();  // "Available", or what is wrong
    virtual void LogEvent(const std::string& name, const std::string& parameter = {}) {}
    virtual void SetUser(const std::string& id) {}
    virtual void SetCrashReportUser(const std::string& id) {}
    virtual void ReportException(const std::string& type, const std::string& text, const std::string& stackTrace) {}
    virtual void ListenForMessages() {}  // from here on there are tokens and messages

    // Values from afar; one that it doesn't have is empty or false.
    virtual std::string Text(const std::string& key) { return {}; }
    virtual bool Flag(const std::string& key) { return false; }
    virtual Pending<Fetch> FetchValues(float cacheSeconds);
    virtual void ActivateValues() {}  // what was fetched is in force from now on

    Event<const std::string&> TokenReceived;    // by which messages reach this installation; never logged
    Event<const std::string&> MessageReceived;  // who sent it
    Event<const Link&> LinkReceived;
};

// Links that open the app: their address and their query.
class DeepLinks : public PortInUse<DeepLinks> {
public:
    Event<const std::string&, const std::string&> Activated;
};

}  // namespace Ashvane::Engine
