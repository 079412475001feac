/*
 * Parses the tables of rewarded videos and selects the rows for a player. Read turns the document
 * into tables, and ReadForUse also demands the two that each selection starts from. PlacesFor goes
 * from the player's group, and for payers from the sum paid, to the number of a configuration,
 * then copies the rows that carry it.
 */
#include "plugins/rules/RewardAdTables.h"

#include "engine/base/Text.h"
#include "engine/data/Read.h"
#include "kit/services/remote/PlayerPropertiesManager.h"

DESCRIBE(Halvexkit::Demo::Common, (), Id, UserGroup);
DESCRIBE(Halvexkit::Demo::CommonPayConfig, (), Id, IapAmount);
DESCRIBE(Halvexkit::Demo::ConfigRewardAd, (), Id, PlaceId, UserGroup, ShowInterval, LimitPerDay, Bonus, BonusWeight,
         LimitPerDayCoeffect, Arg1);
DESCRIBE(Halvexkit::Demo::Bonus, (), Id, Rewardid, Type, Min, Max, Image);
DESCRIBE(Halvexkit::Demo::Country, (), Id, Code);

namespace Halvexkit {

namespace {

template <class Row>
void ReadTable(const Engine::Json& document, std::string_view name, RewardAdTables::Table<Row>& into,
               Engine::Faults& faults, Engine::Fit fit) {
    const Engine::Json& table = document[name];
    if (table.IsNull() || !Engine::ExpectList(table, faults)) return;
    // From here on the table exists even if it has no rows. PlacesFor treats an empty table of
    // payers' places differently from a missing one.
    into.emplace();
    for (const Engine::Json& row : table.Items()) {
        // Null rows are skipped. A row with faults stays in the table, so the tables are usable
        // only if no faults were reported.
        if (!row.IsNull()) Engine::Read(row, into->emplace_back(), faults, fit);
    }
}

template <class Row> bool HasRows(const RewardAdTables::Table<Row>& table) { return table && !table->empty(); }

std::vector<Demo::ConfigRewardAd> Of(int configuration, const RewardAdTables::Table<Demo::ConfigRewardAd>& table) {
    std::vector<Demo::ConfigRewardAd> places;
    if (!table) return places;
    for (const Demo::ConfigRewardAd& place : *table) {
        if (place.UserGroup == configuration) places.push_back(place);
    }
    return places;
}

}  // namespace

RewardAdTables RewardAdTables::Read(std::string_view json, Engine::Faults& faults, Engine::Fit fit) {
    RewardAdTables tables;
    const Engine::Json document = Engine::Json::Parse(json, "rewardad", faults);
    if (faults) return tables;
    if (!document.IsObject()) {
        Engine::AddWrongValue(document, "an object", faults);
        return tables;
    }
    // Each table is read even if an earlier one had faults, so that one pass reports them all.
    ReadTable(document, "common", tables.CommonList, faults, fit);
    ReadTable(document, "commonpay", tables.CommonPayConfigList, faults, fit);
    ReadTable(document, "configrewardad", tables.ConfigRewardAdList, faults, fit);
    ReadTable(document, "configrewardadpay", tables.ConfigRewardAdPayList, faults, fit);
    ReadTable(document, "bonus", tables.BonusList, faults, fit);
    ReadTable(document, "country", tables.CountryList, faults, fit);
    return tables;
}

RewardAdTables RewardAdTables::ReadForUse(std::string_view json, Engine::Faults& faults) {
    RewardAdTables tables = Read(json, faults, Engine::Fit::Record);
    // Checked only if the text was read without faults, as missing rows could otherwise be a mere
    // consequence of them.
    if (!faults && (!HasRows(tables.CommonList) || !HasRows(tables.ConfigRewardAdList)))
        faults.AddAt("rewardad", "the tables \"common\" and \"configrewardad\" need rows");
    return tables;
}

RewardAdTables::Table<Demo::ConfigRewardAd> RewardAdTables::PlacesFor(int userGroup,
                                                                      std::uint64_t revenueUSDCents) const {
    if (!CommonList) return std::nullopt;
    const auto common = std::ranges::find(*CommonList, userGroup, &Demo::Common::UserGroup);
    // None tells the caller that the group is unknown; a known group without places gets an empty
    // list instead.
    if (common == CommonList->end()) return std::nullopt;
    const bool hasPaid = userGroup == int(PlayerPurchaseType::PAID);
    // Payers need a row in CommonList as well, although its Id isn't used in this branch. Without
    // ranges of payments they get the ordinary places.
    if (hasPaid && HasRows(CommonPayConfigList) && ConfigRewardAdPayList)  // without rows, payers are shown no videos
        return Of(PayConfigFor(revenueUSDCents).Id, ConfigRewardAdPayList);
    // The UserGroup of a place holds a configuration, not a group of players: if group 3 has the
    // common row with Id 7, the places with UserGroup 7 are chosen.
    return Of(common->Id, ConfigRewardAdList);
}

// Without a matching range the last one applies. A negative bound counts as larger than any sum.
const Demo::CommonPayConfig& RewardAdTables::PayConfigFor(std::uint64_t revenueUSDCents) const {
    // The list must have rows, which PlacesFor checks before the call. The first match wins, and
    // the upper bound is exclusive: with {1, 500} and {500, 2000}, 500 cents select the second
    // range, and so do 5000 for want of a match.
    for (const Demo::CommonPayConfig& config : *CommonPayConfigList) {
        const std::vector<int>& range = config.IapAmount;
        if (range.size() == 2 && std::uint64_t(range[0]) <= revenueUSDCents &&
            revenueUSDCents < std::uint64_t(range[1]))
            return config;
    }
    return CommonPayConfigList->back();
}

bool RewardAdTables::Lists(const std::string& countryCode) const {
    // Without the table, no country is listed. Both codes are lowered, so "us" matches "US".
    return CountryList && std::ranges::any_of(*CountryList, [&](const Demo::Country& country) {
               return Engine::Utf16::ToLower(country.Code) == Engine::Utf16::ToLower(countryCode);
           });
}

}  // namespace Halvexkit
