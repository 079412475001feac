#pragma once

#include <cstdint>
#include <string>

#include "kit/services/profile/StorageDictionary.h"
#include "kit/services/profile/StorageValue.h"

namespace Halvexkit {

// The advertisement that brought the player. Taken once from the attribution service.
class StorageMarketing : public StorageRecord<StorageMarketing> {
public:
    Noted<std::string> Tracker, Network, Campaign, AdGroup, Creative, ClickLabel;
};

// The days on which the player was active, in UTC.
class StorageActiveData : public StorageRecord<StorageActiveData> {
public:
    Noted<std::uint64_t> LastActiveTime;  // seconds since 1970
    Noted<std::uint32_t> TotalActiveDays, ContinuousActiveDays;
    Noted<std::uint64_t> ActiveRevenueUSDCents;
};

// What the kit's services know of the player and the device.
class StorageCommon : public StorageRecord<StorageCommon> {
public:
    void ForgetPlayer() override;
    Engine::Json DeviceFacts() const;  // the members that describe this device, to be merged into another copy

    NotedNow<std::uint64_t> PlayerId;  // assigned by the server; 0 before the first login
    NotedNow<std::string> DeviceId;
    SavedNow<std::string> Email;
    NotedNow<std::string> FacebookId;
    Noted<std::string> FacebookName, FacebookEmail;
    Counted<std::string> Name;
    SavedNow<std::uint32_t> RevenueCount;
    SavedNow<std::uint64_t> RevenueUSDCents, LastRevenueTime;
    Noted<std::uint64_t> InstalledAt;           // UTC milliseconds of the first login
    Noted<std::uint64_t> UpdatedAt;             // see `StorageManager::ChangedAt`
    NotedNow<std::string> AdjustId;             // the attribution service's id for this device
    Noted<std::string> Adid, Idfa, Idfv, Gaid;  // advertising ids
    Noted<std::int32_t> Platform;
    Noted<std::string> Locale, OrigLocale, Country, Region, TimeZone;
    Noted<std::string> ResVersion, NaviveVersion;
    Noted<std::string> DeviceModel, DeviceType, DeviceMemory;  // memory in megabytes
    Noted<std::string> InviteCode;
    StorageDictionary<std::string, std::string> Abtests{false, false, Author::App};
    Noted<std::string> FirebaseInstanceId, AppleAccountId;
    Noted<std::int32_t> AdsPredictUserGroup;
    StorageMarketing Marketing;
    Noted<bool> AdsUserGroupMarketingOverride;  // `AdsPredictUserGroup` was set by marketing
    StorageActiveData ActiveData;
    Noted<std::int64_t> AdCountResetTime;
    Noted<std::int32_t> AdCountStageState, AdRewardWatchedCount;
    // The player's group in each segmentation.
    StorageDictionary<std::string, std::uint32_t> RemoteGroupIdDatas{false, false, Author::App};
};

StorageCommon* PlayerRecord();  // the profile's record; none before the profile is loaded

}  // namespace Halvexkit
