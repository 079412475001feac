#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Fwd.h"
#include "plugins/Fwd.h"
#include "plugins/rules/AdRows.h"

namespace Halvexkit {

// The tables of rewarded videos. A table that is missing in the document is none.
struct RewardAdTables {
    template <class Row> using Table = std::optional<std::vector<Row>>;

    static RewardAdTables Read(std::string_view json, Engine::Faults& faults, Engine::Fit fit);
    // The same, but it is also a fault when no place could show a video.
    static RewardAdTables ReadForUse(std::string_view json, Engine::Faults& faults);

    // The rows for these players. None when their group has no configuration.
    Table<Demo::ConfigRewardAd> PlacesFor(int userGroup, std::uint64_t revenueUSDCents) const;
    bool Lists(const std::string& countryCode) const;  // in upper or lower case

    Table<Demo::Common> CommonList;
    Table<Demo::CommonPayConfig> CommonPayConfigList;
    Table<Demo::ConfigRewardAd> ConfigRewardAdList, ConfigRewardAdPayList;
    Table<Demo::Bonus> BonusList;
    Table<Demo::Country> CountryList;

private:
    const Demo::CommonPayConfig& PayConfigFor(std::uint64_t revenueUSDCents) const;
};

}  // namespace Halvexkit
