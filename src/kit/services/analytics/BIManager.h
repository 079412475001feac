#pragma once

#include <cstdint>
#include <exception>
#include <map>
#include <memory>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

#include "engine/loop/Routine.h"
#include "kit/runtime/Manager.h"
#include "kit/services/analytics/EventQueue.h"
#include "kit/services/analytics/SessionState.h"

namespace Halvexkit {

// A game event that is also passed on to outside services.
struct ThirdPartyTrackingConfig {
    std::string eventName;
    bool enableAdjust = false;     // passes it to the attribution service, under the token
    bool enableFirebase = false;   // passes it to the analytics suite
    std::string adjustEventToken;  // belongs to the studio's account there; never logged
};

// Sends the analytics events of the kit and the game in batches, each up to 6 times. Events are stored until the server
// has them, so they survive the end of the app. After a crash the last batch may be sent twice.
class BIManager : public Manager<BIManager> {
public:
    using Message = Network::API::Protocol::Message;
    using Texts = std::vector<std::string>;

    void SendEvent(const Message& message);  // a BiEventCommon or a BiEventAshvane
    void SendEvent(const std::string& payloadType, std::string payload);

    void SendCommonEvent(const Message& kitEvent);  // an event with a field in BiEventCommon; throws for others
    void SendCommonGameEvent(Network::API::Protocol::BiEventCommon_CommonGameEventType type, const Texts& texts = {});
    void SendCommonOpsEvent(const std::string& eventType, const std::string& eventId,
                            Network::API::Protocol::BiEventCommon_CommonOpsEventAction action, const Texts& texts);
    void SendCommonMonetizationAdEvent(
        Network::API::Protocol::BiEventCommon_CommonMonetizationAdEventType type, const std::string& placement,
        Network::API::Protocol::BiEventCommon_CommonMonetizationAdEventFailedReason reason, const Texts& texts);
    void SendCommonMonetizationAdEvent(
        Network::API::Protocol::BiEventCommon_CommonMonetizationAdEventType type,
        Network::API::Protocol::BiEventCommon_CommonMonetizationAdEventPlacement placement,
        Network::API::Protocol::BiEventCommon_CommonMonetizationAdEventFailedReason reason, const Texts& texts);
    void SendCommonMonetizationIAPEvent(
        Network::API::Protocol::BiEventCommon_CommonMonetizationIAPEventType type, const std::string& placement,
        Network::API::Protocol::BiEventCommon_CommonMonetizationIAPEventFailedReason reason,
        const std::string& productId, const std::string& transactionId, const Texts& texts);

    // At most 10 in 10 seconds; further ones are dropped.
    void SendErrorEvent(const Network::API::Protocol::BiEventCommon_ErrorEvent& errorEvent);
    // Reports an error and up to 4 inner errors. `protocol`: the type of the request that failed, if any.
    void SendException(const std::exception_ptr& error, int depth, std::string_view protocol);

    void LocalBackupImmediately();

    // Underscores and case of the name don't matter. Throws for an event that has been added before.
    void AddThirdPartyTrackingConfig(std::string_view gameEvent, ThirdPartyTrackingConfig config);
    const ThirdPartyTrackingConfig* GetThirdPartyTrackingConfig(std::string_view gameEvent) const;
    void TrackForThirdParties(const std::string& gameEvent);

protected:
    void OnStart() override;
    void OnFrame() override;
    void OnQuit() override;

private:
    // Fills the event's header; false before the profile is ready.
    static bool GetCommon(Network::API::Protocol::BiEvent& event);
    void OnSendEvent(const Message& message);
    void LoadFromLocal();  // adds the events that the last run has stored; only the first call does
    void SaveToLocal();    // may run on any thread
    void BackUpInBackground();
    void SendBatch();
    Engine::Routine SendEventsWithRetry(EventQueue::Batch batch,
                                        std::shared_ptr<Network::API::Protocol::CSendEvents> request, int retries);
    void End(const EventQueue::Batch& batch);

    EventQueue m_EventQueue;
    bool m_EventQueueDirty = false;  // the queue has changed since the last backup
    bool m_Loaded = false;
    float m_SessionTimer = 0, m_LocalBackupTimer = 0, m_EventSendTimer = 0;
    Engine::Pending<> m_Backup;  // the running backup, or the last one
    std::mutex m_BackupLock;     // held until the backup is stored, so that an older one never replaces a newer one
    SessionState m_SessionState;
    std::map<std::string, ThirdPartyTrackingConfig, std::less<>> m_ThirdPartyTrackingConfigs;
    std::uint64_t m_ErrorWindow = 0, m_ErrorsInWindow = 0;
};

}  // namespace Halvexkit
