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

// A game event that outside services hear of, too.
struct ThirdPartyTrackingConfig {
    std::string eventName;
    bool enableAdjust = false;     // the attribution service, under the token
    bool enableFirebase = false;   // the analytics suite
    std::string adjustEventToken;  // of the deployment's account; never logged
};

// Sends the analytics events of the kit and the game: in batches, a batch up to 6 times. What waits is stored, so that
// it survives the end of the app.
class BIManager : public Manager<BIManager> {
public:
    using Message = Network::API::Protocol::Message;
    using Texts = std::vector<std::string>;

    void SendEvent(const Message& message);  // a BiEventCommon or a BiEventAshvane
    void SendEvent(const std::string& payloadType, std::string payload);

    void SendCommonEvent(const Message& kitEvent);  // one that BiEventCommon has a place for; throws for others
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

    // At most 10 in 10 seconds, the others are dropped.
    void SendErrorEvent(const Network::API::Protocol::BiEventCommon_ErrorEvent& errorEvent);
    // An error and up to 4 that it came from. `protocol`: the request that it belongs to, if any.
    void SendException(const std::exception_ptr& error, int depth, std::string_view protocol);

    void LocalBackupImmediately();

    // Names count without underscores and in any case. Each may be added once.
    void AddThirdPartyTrackingConfig(std::string_view gameEvent, ThirdPartyTrackingConfig config);
    const ThirdPartyTrackingConfig* GetThirdPartyTrackingConfig(std::string_view gameEvent) const;
    void TrackForThirdParties(const std::string& gameEvent);

protected:
    void OnStart() override;
    void OnFrame() override;
    void OnQuit() override;

private:
    static bool GetCommon(Network::API::Protocol::BiEvent& event);  // fills the header; false while nobody is known
    void OnSendEvent(const Message& message);
    void LoadFromLocal();  // what the last run left behind; once
    void SaveToLocal();    // on any thread
    void BackUpInBackground();
    void SendBatch();
    Engine::Routine SendEventsWithRetry(std::shared_ptr<Network::API::Protocol::CSendEvents> batch, int retries);

    EventQueue m_EventQueue;
    bool m_EventQueueDirty = false;  // it isn't stored as it is
    bool m_Loaded = false;
    float m_SessionTimer = 0, m_LocalBackupTimer = 0, m_EventSendTimer = 0;
    Engine::Pending<> m_Backup;  // the one that runs, or the last one
    std::mutex m_BackupLock;     // held by a backup until it is stored, so that it never replaces a newer one
    SessionState m_SessionState;
    std::map<std::string, ThirdPartyTrackingConfig, std::less<>> m_ThirdPartyTrackingConfigs;
    std::uint64_t m_ErrorWindow = 0, m_ErrorsInWindow = 0;
};

}  // namespace Halvexkit
