#pragma once

#include <string>
#include <vector>

#include "engine/data/Faults.h"
#include "kit/runtime/Manager.h"
#include "plugins/rules/RewardAdTables.h"

namespace Halvexkit {

// Holds the tables of rewarded videos and selects the player's rows.
class RewardAdConfigManager : public Manager<RewardAdConfigManager> {
public:
    // Reads the tables from the text, or the built-in ones when it is empty. With faults, the old tables stay.
    [[nodiscard]] Engine::Faults InitConfig(const std::string& configJson);

    const RewardAdTables& Tables() const { return m_Tables; }
    // Empty, with a logged error, when the player's group has none.
    std::vector<Demo::ConfigRewardAd> GetrewardAdConfigs() const;

private:
    RewardAdTables m_Tables;
};

}  // namespace Halvexkit
