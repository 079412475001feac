/*
 * Looks for built-in settings under which a place of the game would never show a video. The tables
 * are queried through PlacesFor, the same selection that the running game uses, once for each
 * group and once for each range of payments. That happens only if the reward tables could be read.
 * Problems are added to the caller's list.
 */
#include "plugins/rules/CheckAdConfigs.h"

#include <map>

#include "engine/base/Text.h"
#include "engine/data/Enums.h"
#include "engine/data/Form.h"
#include "kit/runtime/helpers/BuiltInText.h"
#include "kit/services/remote/PlayerPropertiesManager.h"
#include "plugins/rules/ConfigManager.h"
#include "plugins/rules/DescribeAdPositions.h"
#include "plugins/rules/RewardAdTables.h"

namespace Halvexkit {

namespace {

constexpr const char* RewardAds = "Configs/rewardad";
// These are the places numbered 1 to 5. Other places may lack rows without a report.
constexpr RewardedVideoPositionEnum GamePlaces[] = {
    RewardedVideoPositionEnum::E_RefreshLevelEntrance, RewardedVideoPositionEnum::E_RefreshGod,
    RewardedVideoPositionEnum::E_RefreshStrengthGod, RewardedVideoPositionEnum::E_RefreshModifyGod,
    RewardedVideoPositionEnum::E_Rebirth};

void CheckPlaces(const RewardAdTables& tables, int userGroup, int paidCents, Engine::Faults& faults) {
    // Without a configuration there are no rows to check, so one fault stands for all the places.
    const auto rows = tables.PlacesFor(userGroup, std::uint64_t(paidCents));
    if (!rows) {
        return faults.AddAt(RewardAds, Engine::Format("\"common\" has no row for the user group {0}", userGroup));
    }
    const std::string paid = paidCents > 0 ? Engine::Format(" that has paid {0} cents", paidCents) : "";
    std::map<int, int> limits;
    // A later row for the same place replaces an earlier one, as it does in
    // AdLogicModel::SetAdConfig.
    for (const Demo::ConfigRewardAd& row : *rows) limits[row.PlaceId] = row.LimitPerDay;
    for (const RewardedVideoPositionEnum place : GamePlaces) {
        const auto limit = limits.find(int(place));
        // A negative limit passes, since it means no limit. A missing row and a limit of 0 both
        // count as a cap already reached.
        if (limit != limits.end() && limit->second != 0) continue;
        const std::string_view lacks = limit == limits.end() ? "row" : "LimitPerDay";
        faults.AddAt(RewardAds,
                     Engine::Format("the place {0} ({1}) has no {2} for the user group {3}{4}: it never shows a video",
                                    int(place), Engine::EnumName(place), lacks, userGroup, paid));
    }
}

// Checks all groups of players, and for those who have paid all ranges of payments.
void CheckPlayers(const RewardAdTables& tables, Engine::Faults& faults) {
    // Relies on the last group having the highest number; a group numbered above it would go
    // unchecked.
    for (int group = 0; group <= int(PlayerPurchaseType::NO_POSSIBILITY_TO_PAY); ++group)
        CheckPlaces(tables, group, 0, faults);
    if (!tables.CommonPayConfigList) return;
    for (const Demo::CommonPayConfig& band : *tables.CommonPayConfigList) {
        // The lower bound belongs to the range and can stand for all of it: {199, 499} is checked
        // with 199 cents.
        if (band.IapAmount.size() == 2 && band.IapAmount[0] > 0)
            CheckPlaces(tables, int(PlayerPurchaseType::PAID), band.IapAmount[0], faults);
    }
}

}  // namespace

void CheckAdConfigs(Engine::Faults& faults) {
    const std::string game = BuiltInText("Configs/game"), rewardAds = BuiltInText(RewardAds);
    if (!game.empty()) ConfigManager::ReadGame(game, faults, Engine::Fit::Content);
    if (rewardAds.empty()) return;  // a missing file is reported elsewhere
    // Collected apart from the caller's faults, which would otherwise suppress the check of the
    // players below.
    Engine::Faults found;
    const RewardAdTables tables = RewardAdTables::Read(rewardAds, found, Engine::Fit::Content);
    if (!found) CheckPlayers(tables, found);
    faults.Texts.insert(faults.Texts.end(), found.Texts.begin(), found.Texts.end());
}

}  // namespace Halvexkit
