// The part of StorageManager that writes facts about the device, the app and the advertisement into the profile.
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

void TakeAttribution(StorageCommon& common, Plexor::IAttributionProvider& attribution) {
    common.AdjustId.FillWith(attribution.GetTrackeeID());
    common.InviteCode.FillWith(attribution.GetInviteCode());
    common.Idfa.FillWith(attribution.GetIdfa());
    if (common.PlayerId != 0) attribution.SetSessionParameter("playerId", std::to_string(common.PlayerId.Get()));
    const std::string& instanceId = common.FirebaseInstanceId;
    if (!instanceId.empty()) attribution.SetPushToken(instanceId);
    if (const Plexor::Attribution* const data = attribution.GetAdjustAttribution()) {
        common.Marketing.Tracker.FillWith(data->TrackerName);
        common.Marketing.Network.FillWith(data->Network);
        common.Marketing.Campaign.FillWith(data->Campaign);
        common.Marketing.AdGroup.FillWith(data->AdGroup);
        common.Marketing.Creative.FillWith(data->Creative);
        common.Marketing.ClickLabel.FillWith(data->ClickLabel);
    }
}

void TakeVersion(StorageCommon& common) {
    const std::string version = std::to_string(HalvexNativeBridge::AndroidVersionCode());
    const std::string before = common.NaviveVersion;
    if (!before.empty() && before != version) {
        EventManager::Instance().Trigger<NativeVersionChanged>().Data(before, version).Trigger();
        BIManager::Instance().SendCommonGameEvent(
            Network::API::Protocol::BiEventCommon::COMMON_GAME_EVENT_TYPE_NATIVE_VERSION_CHANGED, {before, version});
    }
    common.NaviveVersion = version;
}

}  // namespace

void StorageManager::UpdateStorageCommon() {
    auto* const common = FindStorage<StorageCommon>();
    if (common == nullptr) return;
    common->Platform = DeviceHelper::GetPlatform();
    if (Plexor::IAttributionProvider* const attribution = Plexor::SDK::GetInstance().adjustPlugin.Get()) {
        TakeAttribution(*common, *attribution);
    }
    common->DeviceType.FillWith(DeviceHelper::GetDeviceType());
    common->DeviceModel.FillWith(DeviceHelper::GetDeviceModel());
    common->DeviceMemory.FillWith(std::to_string(DeviceHelper::GetTotalMemory()));
    TakeVersion(*common);
}

}  // namespace Halvexkit
