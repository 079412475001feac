#pragma once

#include <cstdint>
#include <string>

#include "kit/services/profile/StorageDictionary.h"
#include "kit/services/profile/StorageValue.h"

namespace Halvexkit {

// Which advertisement brought the player. Taken once from the attribution service.
class StorageMarketing : public StorageRecord<StorageMarketing> {
public:
    Counted<std::string> Tracker, Network, Campaign, AdGroup, Creative, ClickLabel;
};

// On how many days the player was there. Days are those of UTC.
class StorageActiveData : public StorageRecord<StorageActiveData> {
public:
    Counted<std::uint64_t> LastActiveTime;  // seconds since 1970
    Counted<std::uint32_t> TotalActiveDays, ContinuousActiveDays;
    Counted<std::uint64_t> ActiveRevenueUSDCents;
};

// What the kit's services know of the player, his device and how he came here.
class StorageCommon : public StorageRecord<StorageCommon> {
public:
    void ForgetPlayer() override;

    SavedNow<std::uint64_t> PlayerId;  // the server's; 0 before the first login
    SavedNow<std::string> DeviceId, Email, FacebookId;
    Counted<std::string> FacebookName, FacebookEmail, Name;
    SavedNow<std::uint32_t> RevenueCount;
    SavedNow<std::uint64_t> RevenueUSDCents, LastRevenueTime;
    Counted<std::uint64_t> InstalledAt, UpdatedAt;  // UTC milliseconds: of the first login, of the last save
    SavedNow<std::string> AdjustId;                 // the attribution service's name for this device
    Counted<std::string> Adid, Idfa, Idfv, Gaid;    // names for advertisements
    Counted<std::int32_t> Platform;
    Counted<std::string> Locale, OrigLocale, Country, Region, TimeZone;
    Counted<std::string> ResVersion, NaviveVersion;
    Counted<std::string> DeviceModel, DeviceType, DeviceMemory;  // memory in megabytes
    Counted<std::string> InviteCode;
    StorageDictionary<std::string, std::string> Abtests;
    Counted<std::string> FirebaseInstanceId, AppleAccountId;
    Counted<std::int32_t> AdsPredictUserGroup;
    StorageMarketing Marketing;
    Counted<bool> AdsUserGroupMarketingOverride;  // the group before was set by marketing
    StorageActiveData ActiveData;
    Counted<std::int64_t> AdCountResetTime;
    Counted<std::int32_t> AdCountStageState, AdRewardWatchedCount;
    StorageDictionary<std::string, std::uint32_t> RemoteGroupIdDatas;  // the player's group in each segmentation
};

StorageCommon* PlayerRecord();  // the one of the profile; none before that is there

}  // namespace Halvexkit
