/*
 * Sends the app's events to the attribution service and takes in what the service reports.
 * Initialize reads the settings, adds the handlers, creates the agent object and starts the
 * service with the agent's name as receiver. TrackEvent turns an event name into the service's
 * token through those settings and adds the JSON members as parameters. When the source of the
 * installation changes, its data is kept here and the device id goes to analytics.
 */
#include "plugins/attribution/AdjustPlugin.h"

#include <charconv>
#include <cmath>

#include "engine/assets/Assets.h"
#include "engine/assets/Template.h"
#include "engine/base/Error.h"
#include "engine/base/Text.h"
#include "engine/data/Faults.h"
#include "engine/data/Json.h"
#include "engine/scene/Objects.h"
#include "kit/protocol/schema/bi.pb.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/settings/ConfigurationController.h"
#include "kit/services/analytics/BIManager.h"
#include "plugins/settings/PluginsInfoManager.h"

namespace Plexor {

using Halvexkit::DebugUtil;
namespace Engine = Ashvane::Engine;

namespace {

void LogIfThere(const char* pattern, const std::string& value) {
    if (!value.empty()) DebugUtil::Log(pattern, value);
}

// Throws when a member is missing or can't be read.
void AddPurchase(const Engine::Json& information, Engine::AttributionService::Occurrence& event) {
    const std::string price = information["price"].ValueText(),
                      isTest = Engine::Utf16::ToLower(information["isTest"].ValueText());
    double revenue = 0;
    const auto [end, error] = std::from_chars(price.data(), price.data() + price.size(), revenue);
    // The whole text has to be a finite number: "4.99" passes, while "4.99 USD" stops before its
    // end and is refused. The last test is needed because from_chars also reads "inf" and "nan".
    if (error != std::errc() || end != price.data() + price.size() || !std::isfinite(revenue))
        throw Engine::Error("the price is no number");
    if (isTest != "true" && isTest != "false") throw Engine::Error("isTest is neither true nor false");
    // Checked before the test purchases leave, so that they need the same members as real ones.
    for (const char* const name : {"currency", "transactionId"}) {
        if (!information.Has(name)) throw Engine::Error(std::string(name) + " is missing");
    }
    // A test purchase is still tracked with its parameters, but carries no revenue, currency or
    // transaction id.
    if (isTest == "true") return;
    event.Revenue = revenue;
    event.Currency = information["currency"].ValueText();
    event.TransactionId = information["transactionId"].ValueText();
}

Engine::SceneObject& CreateAgent() {
    const auto* const original = Engine::Assets::Resource<Engine::Template>("Adjust");
    if (original == nullptr || !original->HasOriginal()) throw Engine::Error("there is no template \"Adjust\"");
    Engine::SceneObject& agent = Engine::Assets::Spawn(*original);
    Engine::Persist(agent);
    return agent;
}

}  // namespace

void AdjustPlugin::Initialize() {
    // Kept for the later calls: TrackEvent and GetTrackerUrl look up their tokens in it.
    m_ConfigInfo = PluginsInfoManager::Instance().GetPluginConfig<AdjustConfigInfo>(Constants::Adjust);
    if (m_ConfigInfo == nullptr) throw Engine::Error("the settings don't know \"Adjust\"");
    m_PluginDefine = {m_ConfigInfo->appToken, Constants::Adjust, "1.0"};
    Service& service = Service::Current();
    // The handlers are added before Start, so that early reports and a first source aren't missed.
    service.Logged.Add(Engine::Bind<&AdjustPlugin::OnLogged>());
    service.Reported.Add(Engine::Bind<&AdjustPlugin::OnReported>());
    service.DeferredLink.Add(Engine::Bind<&AdjustPlugin::OnDeferredLink>());
    service.SourceChanged.Add(Engine::Bind<&AdjustPlugin::OnSourceChanged>(*this));
    // The agent has to exist first, because Start is given its name.
    m_Agent = &CreateAgent();
    const bool isThere =
        service.Start({.AppToken = m_ConfigInfo->appToken, .Receiver = m_Agent->Name, .DelaySeconds = 10});
    // A service that doesn't start is only logged; Initialize still ends normally.
    DebugUtil::Log(isThere ? "the attribution service has started" : "there is no attribution service here");
}

void AdjustPlugin::TrackEvent(const std::string& eventId, std::int64_t, const std::string& information) {
    // Without settings the token is empty, just as for a name that has no token, and the event is
    // dropped with a warning.
    Service::Occurrence event{.Token = m_ConfigInfo != nullptr ? m_ConfigInfo->GetValue(eventId) : ""};
    if (event.Token.empty()) return DebugUtil::LogWarning("config not contain the event : " + eventId);
    Engine::Faults faults;
    const Engine::Json members = Engine::Json::Parse(information, "the event's information", faults);
    try {
        if (faults || !members.IsObject()) throw Engine::Error("this is no object");
        // Every member becomes a parameter, also those of a purchase that AddPurchase reads once
        // more for the revenue.
        for (const auto& [name, value] : members.Members()) event.Parameters.emplace_back(name, value.ValueText());
        if (eventId == "purchase") AddPurchase(members, event);
    } catch (const Engine::Error& error) {
        DebugUtil::LogWarning("adjust send event invalid json");
        // Leaves before Track, so an event with unreadable information isn't sent in part.
        return DebugUtil::Log(std::string("Error is ") + error.what());
    }
    Service::Current().Track(event);
}

// The caller gives the service's own token, so the settings aren't asked and no parameters are
// added.
void AdjustPlugin::TrackEventWithToken(const std::string& eventToken) {
    Service::Current().Track({.Token = eventToken});
}

void AdjustPlugin::SetSessionParameter(const std::string& key, const std::string& value) {
    Service::Current().SetSessionParameter(key, value);
}
void AdjustPlugin::SetPartnerParameter(const std::string& key, const std::string& value) {
    Service::Current().SetPartnerParameter(key, value);
}
void AdjustPlugin::SetPushToken(const std::string& token) { Service::Current().SetPushToken(token); }
std::string AdjustPlugin::GetTrackeeID() { return Service::Current().DeviceId(); }
std::string AdjustPlugin::GetIdfa() { return Service::Current().AdvertisingId(); }

std::string AdjustPlugin::GetTrackerUrl(const std::string& name) {
    // Without settings this is the bare address, with no tracker token behind it.
    return Halvexkit::ConfigurationController::Instance().Tracker_Link_URL +
           (m_ConfigInfo != nullptr ? m_ConfigInfo->GetTrackerToken(name) : "");
}

void AdjustPlugin::OnLogged(const std::string& line) { DebugUtil::Log(line); }

// Ids of the device, tokens and replies are left out.
void AdjustPlugin::OnReported(const Service::Report& report) {
    DebugUtil::Log("{0} {1}", report.IsSession ? "Session" : "Event",
                   report.Succeeded ? "tracked successfully!" : "tracking failed!");
    LogIfThere("Message: {0}", report.Message);
    LogIfThere("Timestamp: {0}", report.Timestamp);
    LogIfThere("CallbackId: {0}", report.CallbackId);
    // Whether another try follows matters only after a failure.
    if (!report.Succeeded) DebugUtil::Log("WillRetry: {0}", report.WillRetry);
}

void AdjustPlugin::OnDeferredLink(const std::string& link) {
    DebugUtil::Log("Deferred deeplink reported!");
    // The log tells only that a link came or was empty, never its text.
    if (link.empty()) DebugUtil::Log("Deeplink URL is null!");
}

void AdjustPlugin::OnSourceChanged(const Service::Source& source) {
    using Halvexkit::Network::API::Protocol::BiEventCommon;
    DebugUtil::Log("Attribution changed!");
    LogIfThere("Tracker name: {0}", source.TrackerName);
    LogIfThere("Network: {0}", source.Network);
    LogIfThere("Campaign: {0}", source.Campaign);
    LogIfThere("Adgroup: {0}", source.AdGroup);
    LogIfThere("Creative: {0}", source.Creative);
    // Filled by position, so the order here has to match the order of the members.
    m_AttributionData = {source.TrackerName, source.Network,  source.Campaign,
                         source.AdGroup,     source.Creative, source.ClickLabel};
    // The click label is an invite code only under the tracker named "Invite". Any other source,
    // or an empty label, leaves an earlier code in place.
    if (source.TrackerName == "Invite" && !source.ClickLabel.empty()) m_InviteCode = source.ClickLabel;
    Halvexkit::BIManager::Instance().SendCommonGameEvent(BiEventCommon::COMMON_GAME_EVENT_TYPE_ADJUST_ID_UPDATED,
                                                         {source.DeviceId});
}

}  // namespace Plexor
