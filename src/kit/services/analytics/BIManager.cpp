/*
 * Collects analytics events in a queue, keeps a copy of the queue in the settings, and sends the
 * events to the server in batches. OnFrame drives this with three timers, for the session check,
 * the backup and the sending. The dirty flag says that the queue has changed since the last backup
 * began. A batch is taken with Begin and closed with End, either after delivery or after the last
 * failed attempt. Some game events also go to third-party trackers.
 */
#include "kit/services/analytics/BIManager.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "engine/files/Settings.h"
#include "engine/loop/BackgroundWork.h"
#include "engine/loop/Time.h"
#include "engine/net/HttpTransport.h"
#include "engine/scene/StartRoutine.h"
#include "kit/protocol/schema/ashvane_bi.pb.h"
#include "kit/protocol/schema/bi.pb.h"
#include "kit/protocol/schema/error_code.pb.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/device/DeviceHelper.h"
#include "kit/services/plugins/SDK.h"
#include "kit/services/profile/StorageManager.h"
#include "kit/services/transport/APIManager.h"

namespace Halvexkit {

using namespace Network::API::Protocol;
using Network::API::APIManager;

namespace {

constexpr const char* LocalBiLogKey = "local_bi";
constexpr float SessionCheckInterval = 30, LocalBackupInterval = 2, EventSentInterval = 8;  // seconds
constexpr int BatchSize = 128, MostRetries = 5;

// Makes different spellings of an event meet: "LEVEL_UP" and "LevelUp" both become "levelup".
std::string Normalised(std::string_view name) {
    std::string text(name);
    std::erase(text, '_');
    return Engine::Utf16::ToLower(text);
}

}  // namespace

void BIManager::SendEvent(const Message& message) {
    // The connection test is inside the other overload, so OnSendEvent below runs even when
    // nothing has been queued.
    SendEvent(TypeName(message), Encode(message));
    OnSendEvent(message);
}

void BIManager::SendEvent(const std::string& payloadType, std::string payload) {
    if (!Engine::HttpTransport::Current().Connected()) return;  // tests and bots have no server
    BiEvent event;
    GetCommon(event);
    event.set_payload_type(payloadType);
    event.set_payload(std::move(payload));
    m_EventQueue.Add(std::move(event));
    m_EventQueueDirty = true;
}

void BIManager::OnStart() {
    LoadFromLocal();
    m_SessionState.Init();
}

void BIManager::OnFrame() {
    const float delta = Engine::Time::Delta();
    m_SessionTimer += delta;
    if (m_SessionTimer >= SessionCheckInterval) {
        m_SessionTimer = 0;
        m_SessionState.Tick();
    }
    m_LocalBackupTimer += delta;
    if (m_LocalBackupTimer > LocalBackupInterval && m_EventQueueDirty) BackUpInBackground();
    m_EventSendTimer += delta;
    // The timer isn't reset while a condition is unmet, so the first frame that meets them all
    // sends without waiting another 8 seconds.
    if (m_EventSendTimer <= EventSentInterval || m_EventQueue.Empty() || !StorageManager::Ready()) return;
    const APIManager& server = APIManager::Instance();
    if (server.HasNetwork() && server.Inited()) SendBatch();
}

void BIManager::SendBatch() {
    m_EventSendTimer = 0;
    const EventQueue::Batch batch = m_EventQueue.Begin(BatchSize);
    const auto request = std::make_shared<CSendEvents>();
    for (const auto& waiting : *batch) {
        BiEvent& event = *request->add_bi_events();
        event = *waiting;
        if (!event.has_common()) GetCommon(event);
    }
    Engine::StartRoutine(*this, SendEventsWithRetry(batch, request, 0));
}

void BIManager::End(const EventQueue::Batch& batch) {
    m_EventQueue.End(batch);
    // The stored copy still holds the events of this batch, so it has to be written again.
    m_EventQueueDirty = true;
}

Engine::Routine BIManager::SendEventsWithRetry(EventQueue::Batch batch, std::shared_ptr<CSendEvents> request,
                                               int retries) {
    // The wait doubles with each retry: 2, 4, 8, 16 and 32 seconds for retries 1 to 5. The first
    // attempt, with 0, starts at once.
    if (retries > 0) co_yield Engine::Wait::Seconds(float(1 << retries));
    while (!APIManager::Instance().HasNetwork()) {  // waiting for the network doesn't count as an attempt
        // Raises 0 to 1, so the network is looked for every 2 seconds at the shortest.
        retries = std::max(retries, 1);
        co_yield Engine::Wait::Seconds(float(1 << retries));
    }
    request->set_sent_at(DeviceHelper::CurrentTimeMillis());
    APIManager::Instance().Send<CSendEvents, SSendEvents>(
        *request, Engine::BindClosure(*this, [this, batch](const SSendEvents&) { End(batch); }),
        Engine::BindClosure(*this, [this, batch, request, retries](ErrorCode, const std::string&, const SSendEvents*) {
            // After the last retry the batch is closed as if it had been delivered, so a server
            // that keeps refusing can't hold it for ever.
            if (retries == MostRetries) return End(batch);
            Engine::StartRoutine(*this, SendEventsWithRetry(batch, request, retries + 1));
        }));
}

// After a long time without a network the queue is large, so a background task writes it.
void BIManager::BackUpInBackground() {
    // The running backup first; a later frame starts the next one.
    if (m_Backup.State() != nullptr && !m_Backup.Done()) return;
    // Cleared before the task starts: an event added while the task is writing sets the flag again
    // and so gets a backup of its own.
    m_EventQueueDirty = false;
    m_LocalBackupTimer = 0;
    m_Backup = Engine::PerWorld<Engine::BackgroundWork>().Start([this] {
        SaveToLocal();
        return Engine::Nothing();
    });
}

void BIManager::OnQuit() {
    Engine::PerWorld<Engine::BackgroundWork>().Finish();  // background tasks may use this service
    LocalBackupImmediately();
    Manager::OnQuit();
}

void BIManager::LocalBackupImmediately() {
    LoadFromLocal();  // the stored events would be overwritten
    m_EventQueueDirty = false;
    m_LocalBackupTimer = 0;
    SaveToLocal();
}

void BIManager::SaveToLocal() {
    // The background task and LocalBackupImmediately both come here, and the lock keeps one from
    // writing between the other's steps.
    std::lock_guard lock(m_BackupLock);
    if (std::optional<std::string> events = m_EventQueue.Written()) {
        Engine::Settings::SetText(LocalBiLogKey, std::move(*events));
    } else if (Engine::Settings::Has(LocalBiLogKey)) {
        // With nothing left to write, the old text must go, or the next start would load its
        // events again.
        Engine::Settings::Delete(LocalBiLogKey);
    }
}

void BIManager::LoadFromLocal() {
    // The flag is set on the first call even if nothing is stored, so the events are loaded only
    // once, whether OnStart or LocalBackupImmediately comes first.
    if (std::exchange(m_Loaded, true) || !Engine::Settings::Has(LocalBiLogKey)) return;
    try {
        m_EventQueue.Load(Engine::Settings::Text(LocalBiLogKey));
    } catch (const Engine::Error& error) {  // the next backup overwrites the unreadable text
        DebugUtil::LogError("{0}", error.what());
    }
}

void BIManager::AddThirdPartyTrackingConfig(std::string_view gameEvent, ThirdPartyTrackingConfig config) {
    // Names are compared after Normalised, so adding "LevelUp" after "LEVEL_UP" throws, and the
    // first configuration stays.
    const bool isNew = m_ThirdPartyTrackingConfigs.try_emplace(Normalised(gameEvent), std::move(config)).second;
    if (!isNew) throw Engine::Error("the event " + std::string(gameEvent) + " is tracked already");
}

const ThirdPartyTrackingConfig* BIManager::GetThirdPartyTrackingConfig(std::string_view gameEvent) const {
    const auto found = m_ThirdPartyTrackingConfigs.find(Normalised(gameEvent));
    return found != m_ThirdPartyTrackingConfigs.end() ? &found->second : nullptr;
}

void BIManager::OnSendEvent(const Message& message) {
    const auto* const event = dynamic_cast<const BiEventAshvane*>(&message);
    // Only a BiEventAshvane that carries a game event has a type to look up a rule by; other
    // messages aren't passed to the trackers.
    if (event != nullptr && event->has_game_event()) {
        TrackForThirdParties(CodeName(event->game_event().game_event_type()));
    }
}

void BIManager::TrackForThirdParties(const std::string& gameEvent) {
    const ThirdPartyTrackingConfig* const rule = GetThirdPartyTrackingConfig(gameEvent);
    if (rule == nullptr) return;
    const Plexor::SDK& services = Plexor::SDK::GetInstance();
    // A tracker is used only if the rule allows it and its plugin exists. This one gets the
    // event's name, while the one below gets only the token from the rule.
    if (rule->enableFirebase && services.firebasePlugin) services.firebasePlugin->TrackEvent(gameEvent, 0, "{}");
    if (rule->enableAdjust && !rule->adjustEventToken.empty() && services.adjustPlugin) {
        services.adjustPlugin->TrackEventWithToken(rule->adjustEventToken);
    }
}

}  // namespace Halvexkit
