#pragma once

#include <cstdint>
#include <string>

#include "kit/services/profile/StorageList.h"
#include "kit/services/profile/StorageValue.h"

namespace Halvexkit {

// The advertisements that the player has seen today, and values of the kit's sample. Placements are keyed by their
// number in decimal; times are seconds since 1970.
class StorageDemo : public StorageRecord<StorageDemo> {
public:
    Counted<std::int32_t> Coin, Gem;
    Counted<bool> Sound;
    StorageList<std::int32_t> Map;
    StorageDictionary<std::string, bool> Level;
    Noted<std::int64_t> AdEnterGameCoolDownTime;
    Noted<std::int64_t> AdResetTime;          // when the day's counters are reset
    Noted<std::int32_t> AdSettingWatchCount;  // interstitials
    StorageDictionary<std::string, std::int32_t> AdVideoWatchCount{false, false, Author::App};
    StorageDictionary<std::string, std::int64_t> AdVideoWatchTime{false, false, Author::App};  // of the last one
    Counted<std::int32_t> OpenStoreTimesWithoutPayment;
};

}  // namespace Halvexkit
