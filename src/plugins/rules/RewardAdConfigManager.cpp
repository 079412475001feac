/*
 * Holds one set of tables and replaces it whole or not at all, since InitConfig reads the new set
 * aside and moves it in only without faults. Rows are selected by the group and the payments in
 * the profile at the time of the call, so callers must ask again after either changes.
 */
#include "plugins/rules/RewardAdConfigManager.h"

#include "engine/data/Form.h"
#include "kit/runtime/DebugUtil.h"
#include "kit/runtime/helpers/BuiltInText.h"
#include "kit/services/profile/StorageCommon.h"

namespace Halvexkit {

Engine::Faults RewardAdConfigManager::InitConfig(const std::string& configJson) {
    Engine::Faults faults;
    const std::string text = configJson.empty() ? BuiltInText("Configs/rewardad") : configJson;
    if (text.empty()) {
        DebugUtil::LogError("Load Configs/RewardAdConfig/rewardad error!");
        faults.AddAt("Configs/rewardad", "is missing or empty");
        return faults;
    }
    RewardAdTables tables = RewardAdTables::ReadForUse(text, faults);
    if (!faults) m_Tables = std::move(tables);
    return faults;
}

std::vector<Demo::ConfigRewardAd> RewardAdConfigManager::GetrewardAdConfigs() const {
    const StorageCommon* const player = PlayerRecord();
    // Without a profile, the rows are those of group 0 with no payments.
    const int group = player != nullptr ? player->AdsPredictUserGroup.Get() : 0;
    auto places = m_Tables.PlacesFor(group, player != nullptr ? player->RevenueUSDCents.Get() : 0);
    if (!places) DebugUtil::LogError("AD: Failed to load common config {0}", group);
    return std::move(places).value_or(std::vector<Demo::ConfigRewardAd>());
}

}  // namespace Halvexkit
