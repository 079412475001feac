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

// The tables of films that give a reward. One that the document doesn't have, or that has no row, is none.
struct RewardAdTables {
    template <class Row> using Table = std::optional<std::vector<Row>>;

    static RewardAdTables Read(std::string_view json, Engine::Faults& faults, Engine::Fit fit);
    // Tables without which no place shows a film are a fault, too.
    static RewardAdTables ReadForUse(std::string_view json, Engine::Faults& faults);

    // The places in the configuration of these players. None when their segment has no configuration.
    Table<Demo::ConfigRewardAd> PlacesFor(int userGroup, std::uint64_t revenueUSDCents) const;
    bool Lists(const std::string& countryCode) const;  // in any case

    Table<Demo::Common> CommonList;
    Table<Demo::CommonPayConfig> CommonPayConfigList;
    Table<Demo::ConfigRewardAd> ConfigRewardAdList, ConfigRewardAdPayList;
    Table<Demo::Bonus> BonusList;
    Table<Demo::Country> CountryList;

private:
    const Demo::CommonPayConfig& PayConfigFor(std::uint64_t revenueUSDCents) const;
};

}  // namespace Halvexkit
