#pragma once

#include <string>
#include <vector>

#include "engine/data/Faults.h"
#include "kit/runtime/Manager.h"
#include "plugins/rules/RewardAdTables.h"

namespace Halvexkit {

// Holds the tables of films that give a reward, and picks the rows that apply to the player.
class RewardAdConfigManager : public Manager<RewardAdConfigManager> {
public:
    // Takes the tables of this text, or the built-in ones when it is empty. Faults leave the old tables standing.
    [[nodiscard]] Engine::Faults InitConfig(const std::string& configJson);

    const RewardAdTables& Tables() const { return m_Tables; }
    std::vector<Demo::ConfigRewardAd> GetrewardAdConfigs() const;  // none, and an error, for a segment without any

private:
    RewardAdTables m_Tables;
};

}  // namespace Halvexkit
