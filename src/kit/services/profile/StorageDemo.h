#pragma once

#include <cstdint>
#include <string>

#include "kit/services/profile/StorageList.h"
#include "kit/services/profile/StorageValue.h"

namespace Halvexkit {

// What the player has seen of advertisements today. Positions are keyed by their number in decimal, times count seconds
// since 1970.
class StorageDemo : public StorageRecord<StorageDemo> {
public:
    Counted<std::int32_t> Coin, Gem;
    Counted<bool> Sound;
    StorageList<std::int32_t> Map;
    StorageDictionary<std::string, bool> Level;
    Counted<std::int64_t> AdEnterGameCoolDownTime;
    Counted<std::int64_t> AdResetTime;          // when the day's counters start anew
    Counted<std::int32_t> AdSettingWatchCount;  // interstitials
    StorageDictionary<std::string, std::int32_t> AdVideoWatchCount;
    StorageDictionary<std::string, std::int64_t> AdVideoWatchTime;  // of the last one
    Counted<std::int32_t> OpenStoreTimesWithoutPayment;
};

}  // namespace Halvexkit
