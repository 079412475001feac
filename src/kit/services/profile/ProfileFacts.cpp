// What StorageManager writes into the profile by itself: facts about the device, the app and the advertisement.
#include "kit/protocol/schema/bi.pb.h"
#include "kit/protocol/schema/common.pb.h"
#include "kit/runtime/device/DeviceHelper.h"
#include "kit/runtime/device/HalvexNativeBridge.h"
#include "kit/runtime/events/EventManager.h"
#include "kit/runtime/events/ProfileEvents.h"
#include "kit/services/analytics/BIManager.h"
#include "kit/services/plugins/SDK.h"
#include "kit/services/profile/StorageCommon.h"
#include "kit/services/profile/StorageManager.h"

namespace Halvexkit {

namespace {

void Fill(Counted<std::string>& value, const std::string& fact) {
    if (value.Get().empty()) value = fact;
}

// Facts flow both ways: ids and the campaign go into the record, the player's id and the push
// token go to the service. Members that are already filled stay, so a repeated call only closes
// gaps.
void TakeAttribution(StorageCommon& common, Plexor::IAttributionProvider& attribution) {
    if (common.AdjustId.Get().empty()) common.AdjustId = attribution.GetTrackeeID();
    Fill(common.InviteCode, attribution.GetInviteCode());
    Fill(common.Idfa, attribution.GetIdfa());
    // 0 stands for no login yet, so there is no player to name.
    if (common.PlayerId != 0) attribution.SetSessionParameter("playerId", std::to_string(common.PlayerId.Get()));
    const std::string& instanceId = common.FirebaseInstanceId;
    if (!instanceId.empty()) attribution.SetPushToken(instanceId);
    // Without attribution data the marketing members stay empty, and a later call can still fill
    // them.
    if (const Plexor::Attribution* const data = attribution.GetAdjustAttribution()) {
        Fill(common.Marketing.Tracker, data->TrackerName);
        Fill(common.Marketing.Network, data->Network);
        Fill(common.Marketing.Campaign, data->Campaign);
        Fill(common.Marketing.AdGroup, data->AdGroup);
        Fill(common.Marketing.Creative, data->Creative);
        Fill(common.Marketing.ClickLabel, data->ClickLabel);
    }
}

// Reports an update of the app by comparing the stored version code with the running one. With
// "41" stored and 42 running, the event and the analytics both get "41" and "42". An empty stored
// version has nothing to compare with and is only filled.
void TakeVersion(StorageCommon& common) {
    const std::string version = std::to_string(HalvexNativeBridge::AndroidVersionCode());
    const std::string before = common.NaviveVersion;
    if (!before.empty() && before != version) {
        EventManager::Instance().Trigger<NativeVersionChanged>().Data(before, version).Trigger();
        BIManager::Instance().SendCommonGameEvent(
            Network::API::Protocol::BiEventCommon::COMMON_GAME_EVENT_TYPE_NATIVE_VERSION_CHANGED, {before, version});
    }
    // Stored after the reports, so listeners still find the old version in the record. The next
    // call then sees equal versions and reports nothing.
    common.NaviveVersion = version;
}

}  // namespace

// Can run repeatedly: the platform and the version are written anew, the other device facts only
// while they are empty.
void StorageManager::UpdateStorageCommon() {
    auto* const common = FindStorage<StorageCommon>();
    if (common == nullptr) return;
    common->Platform = DeviceHelper::GetPlatform();
    // Without an attribution adapter the device facts are still taken.
    if (Plexor::IAttributionProvider* const attribution = Plexor::SDK::GetInstance().adjustPlugin.Get()) {
        TakeAttribution(*common, *attribution);
    }
    Fill(common->DeviceType, DeviceHelper::GetDeviceType());
    Fill(common->DeviceModel, DeviceHelper::GetDeviceModel());
    Fill(common->DeviceMemory, std::to_string(DeviceHelper::GetTotalMemory()));
    TakeVersion(*common);
}

}  // namespace Halvexkit
