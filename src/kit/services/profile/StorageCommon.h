#pragma once

#include <cstdint>
#include <string>

#include "kit/services/profile/StorageDictionary.h"
#include "kit/services/profile/StorageValue.h"

namespace Halvexkit {

// The advertisement that brought the player. Taken once from the attribution service.
class StorageMarketing : public StorageRecord<StorageMarketing> {
public:
    Counted<std::string> Tracker, Network, Campaign, AdGroup, Creative, ClickLabel;
};

// The days on which the player was active, in UTC.
class StorageActiveData : public StorageRecord<StorageActiveData> {
public:
    Counted<std::uint64_t> LastActiveTime;  // seconds since 1970
    Counted<std::uint32_t> TotalActiveDays, ContinuousActiveDays;
    Counted<std::uint64_t> ActiveRevenueUSDCents;
};

// What the kit's services know of the player and the device.
class StorageCommon : public StorageRecord<StorageCommon> {
public:
    void ForgetPlayer() override;

    SavedNow<std::uint64_t> PlayerId;  // assigned by the server; 0 before the first login
    SavedNow<std::string> DeviceId, Email, FacebookId;
    Counted<std::string> FacebookName, FacebookEmail, Name;
    SavedNow<std::uint32_t> RevenueCount;
    SavedNow<std::uint64_t> RevenueUSDCents, LastRevenueTime;
    Counted<std::uint64_t> InstalledAt, UpdatedAt;  // UTC milliseconds of the first login and of the last save
    SavedNow<std::string> AdjustId;                 // the attribution service's id for this device
    Counted<std::string> Adid, Idfa, Idfv, Gaid;    // advertising ids
    Counted<std::int32_t> Platform;
    Counted<std::string> Locale, OrigLocale, Country, Region, TimeZone;
    Counted<std::string> ResVersion, NaviveVersion;
    Counted<std::string> DeviceModel, DeviceType, DeviceMemory;  // memory in megabytes
    Counted<std::string> InviteCode;
    StorageDictionary<std::string, std::string> Abtests;
    Counted<std::string> FirebaseInstanceId, AppleAccountId;
    Counted<std::int32_t> AdsPredictUserGroup;
    StorageMarketing Marketing;
    Counted<bool> AdsUserGroupMarketingOverride;  // `AdsPredictUserGroup` was set by marketing
    StorageActiveData ActiveData;
    Counted<std::int64_t> AdCountResetTime;
    Counted<std::int32_t> AdCountStageState, AdRewardWatchedCount;
    StorageDictionary<std::string, std::uint32_t> RemoteGroupIdDatas;  // the player's group in each segmentation
};

StorageCommon* PlayerRecord();  // the profile's record; none before the profile is loaded

}  // namespace Halvexkit
