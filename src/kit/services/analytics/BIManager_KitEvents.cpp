// The part of BIManager that builds the kit's own events and the header of all events.
#include "kit/protocol/schema/bi.pb.h"
#include "kit/protocol/schema/common.pb.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/device/DeviceHelper.h"
#include "kit/runtime/device/HalvexNativeBridge.h"
#include "kit/services/account/AccountManager.h"
#include "kit/services/analytics/BIManager.h"
#include "kit/services/profile/StorageCommon.h"
#include "kit/services/profile/StorageManager.h"
#include "kit/services/remote/ChangeableConfig.h"
#include "kit/services/remote/FirebaseState.h"
#include "kit/services/transport/APIManager.h"

namespace Halvexkit {

using namespace Network::API::Protocol;

namespace {

template <class Event> void AddParams(Event& event, const std::vector<std::string>& texts) {
    for (const std::string& text : texts) event.add_params(text);
}

PlayerType TypeOfPlayer(const AccountManager& account) {
    if (account.HasBindFacebook()) return PLAYER_TYPE_FACEBOOK;
    return account.HasBindEmail() ? PLAYER_TYPE_EMAIL : PLAYER_TYPE_GUEST;
}

std::string NetworkName(DeviceHelper::NetworkStatus status) {
    switch (status) {
        case DeviceHelper::NetworkStatus::NoNetwork:
            return "NoNetwork";
        case DeviceHelper::NetworkStatus::Cellular:
            return "Cellular";
        case DeviceHelper::NetworkStatus::Wifi:
            return "Wifi";
        case DeviceHelper::NetworkStatus::Unknown:
            break;
    }
    return "Unknown";
}

void SetPlayer(BiEvent::Common& header, const StorageCommon& player) {
    header.set_player_id(player.PlayerId);
    header.set_player_type(TypeOfPlayer(AccountManager::Instance()));
    header.set_player_name(player.Name.Get());
    header.set_player_email(player.Email.Get());
    header.set_facebook_id(player.FacebookId.Get());
    header.set_facebook_email(player.FacebookEmail.Get());
    header.set_facebook_name(player.FacebookName.Get());
    header.set_revenue_usd_cents(player.RevenueUSDCents);
    header.set_resource_version(player.ResVersion.Get());
    header.set_installed_at(player.InstalledAt);
    header.set_adjust_id(player.AdjustId.Get());
    header.set_adid(player.Adid.Get());
    header.set_idfa(player.Idfa.Get());
    header.set_device_country(player.Country.Get());
    const std::string& zone = player.TimeZone;
    header.set_device_timezone(zone.empty() ? DeviceHelper::GetTimezone() : zone);
    header.set_user_group_ad(std::uint32_t(player.AdsPredictUserGroup.Get()));
}

void SetDevice(BiEvent::Common& header) {
    header.set_platform(DeviceHelper::GetPlatform());
    header.set_environment("prod");
    header.set_client_version(std::to_string(HalvexNativeBridge::AndroidVersionCode()));
    header.set_client_version_name(HalvexNativeBridge::AndroidVersionName());
    header.set_device_id(DeviceHelper::GetDeviceId());
    header.set_device_os_name(DeviceHelper::GetOSName());
    header.set_device_os_version(DeviceHelper::GetOSVersion());
    header.set_device_screen_resolution(DeviceHelper::GetResolution());
    header.set_device_language(DeviceHelper::GetLanguage());
    header.set_device_memory(std::to_string(DeviceHelper::GetTotalMemory()));
    header.set_device_model(DeviceHelper::GetDeviceModel());
    header.set_device_type(DeviceHelper::GetDeviceType());
    header.set_network_type(NetworkName(DeviceHelper::GetNetworkStatus()));
    header.set_ip(DeviceHelper::GetLocalIp());
}

}  // namespace

bool BIManager::GetCommon(BiEvent& event) {
    const StorageManager& storage = StorageManager::Instance();
    const auto* const player = storage.FindStorage<StorageCommon>();
    if (!storage.Inited() || player == nullptr) return false;
    BiEvent::Common& header = *event.mutable_common();
    SetPlayer(header, *player);
    SetDevice(header);
    const auto& server = Network::API::APIManager::Instance();
    header.set_created_at(server.GetServerTime());
    header.set_has_network(server.HasNetwork());
    header.set_has_login(AccountManager::Instance().HasLogin());
    header.set_local_version(storage.LocalVersion());
    header.set_remote_version_ack(storage.RemoteVersionACK());
    header.set_remote_version_local(storage.RemoteVersionSYN());
    header.set_abtests(ChangeableConfig::Instance().GetGroups());
    return true;
}

void BIManager::SendCommonEvent(const Message& kitEvent) {
    BiEventCommon event;
    if (!SetField(event, kitEvent)) throw Engine::Error(TypeName(kitEvent) + " is no event of the kit");
    SendEvent(event);
}

void BIManager::SendCommonGameEvent(BiEventCommon::CommonGameEventType type, const Texts& texts) {
    BiEventCommon::CommonGameEvent event;
    event.set_common_game_event_type(type);
    AddParams(event, texts);
    SendCommonEvent(event);
}

void BIManager::SendCommonOpsEvent(const std::string& eventType, const std::string& eventId,
                                   BiEventCommon::CommonOpsEventAction action, const Texts& texts) {
    BiEventCommon::CommonOpsEvent event;
    event.set_event_type(eventType);
    event.set_event_id(eventId);
    event.set_event_action(action);
    AddParams(event, texts);
    SendCommonEvent(event);
}

void BIManager::SendCommonMonetizationAdEvent(BiEventCommon::CommonMonetizationAdEventType type,
                                              const std::string& placement,
                                              BiEventCommon::CommonMonetizationAdEventFailedReason reason,
                                              const Texts& texts) {
    BiEventCommon::CommonMonetizationAdEvent event;
    event.set_monetization_event_type(type);
    event.set_placement(placement);
    event.set_reason(reason);
    AddParams(event, texts);
    SendCommonEvent(event);
}

void BIManager::SendCommonMonetizationAdEvent(BiEventCommon::CommonMonetizationAdEventType type,
                                              BiEventCommon::CommonMonetizationAdEventPlacement placement,
                                              BiEventCommon::CommonMonetizationAdEventFailedReason reason,
                                              const Texts& texts) {
    SendCommonMonetizationAdEvent(type, CodeName(placement), reason, texts);
}

void BIManager::SendCommonMonetizationIAPEvent(BiEventCommon::CommonMonetizationIAPEventType type,
                                               const std::string& placement,
                                               BiEventCommon::CommonMonetizationIAPEventFailedReason reason,
                                               const std::string& productId, const std::string& transactionId,
                                               const Texts& texts) {
    BiEventCommon::CommonMonetizationIAPEvent event;
    event.set_monetization_event_type(type);
    event.set_placement(placement);
    event.set_reason(reason);
    event.set_product_id(productId);
    event.set_transction_id(transactionId);
    AddParams(event, texts);
    SendCommonEvent(event);
}

void BIManager::SendErrorEvent(const BiEventCommon::ErrorEvent& errorEvent) {
    constexpr std::uint64_t windowLength = 10'000, mostInWindow = 10;  // milliseconds, events
    const std::uint64_t window = DeviceHelper::CurrentTimeMillis() / windowLength;
    if (std::exchange(m_ErrorWindow, window) != window) m_ErrorsInWindow = 0;
    if (m_ErrorsInWindow == mostInWindow) return;
    ++m_ErrorsInWindow;
    SendCommonEvent(errorEvent);
}

void BIManager::SendException(const std::exception_ptr& error, int depth, std::string_view protocol) {
    constexpr int deepest = 3;
    if (protocol == "CSendEvents") return;  // reporting a failed upload of events would cause another upload
    BiEventCommon::ErrorEvent event;
    std::exception_ptr inner;
    try {
        std::rethrow_exception(error);
    } catch (const Engine::Error& known) {
        event.set_errno_(Engine::FullName(typeid(known).name()));
        event.set_errmsg(known.what());
        event.set_stack(known.StackTrace());
        inner = known.Inner();
    } catch (const std::exception& known) {
        event.set_errno_(Engine::FullName(typeid(known).name()));
        event.set_errmsg(known.what());
    } catch (...) {
        event.set_errno_("unknown");
    }
    event.set_log_type("Exception");
    event.set_protocol(std::string(protocol));
    DebugUtil::LogError("Error Type: {0} , Msg : {1}\n Stack : {2}", event.errno_(), event.errmsg(), event.stack());
    SendErrorEvent(event);
    if (Engine::AnalyticsSuite* const suite = FirebaseState::Suite()) {
        suite->ReportException(event.errno_(), event.errmsg(), event.stack());
    }
    if (depth <= deepest && inner != nullptr) SendException(inner, depth + 1, protocol);
}

}  // namespace Halvexkit
