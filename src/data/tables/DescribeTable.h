/*
 * Lists the members of Table for the engine's member walk and builds lookups on top of it.
 * ForEachTable hands each list of rows to a visitor by name, while FindTable and RowsOf go from a
 * row type to the list that holds it.
 */
#pragma once

#include <string_view>
#include <vector>

#include "data/tables/Table.h"
#include "data/tables/TableFormat.h"
#include "engine/data/Describe.h"

// The walks below see just the members named here, so a new table has to be added to this list
// too.
DESCRIBE(Tables::Table, (), Authority, BossSkill, Buff, Chapter, ComboKill, Drama, DramaCondition, DramaSentence,
         Flagstone, GodEnergy, GodWish, GodWishAlgorithm, GodWishLevel, GodWishQuality, IntensifyAlgorithm, LevelBase,
         LevelDistributionSection, LevelRoom, Localization, Monster, MonsterAI, MonsterGenAlgorithm, MonsterGroup,
         MonsterWaveRatio, Prop, Role, RoleLevelProperty, RoleResource, Skill, Global, AuthorityByID, BossSkillByID,
         BuffByID, ChapterByID, ComboKillByID, DramaByID, DramaConditionByID, DramaSentenceByID, FlagstoneByID,
         FlagstoneByGodType, GodEnergyByGodType, GodWishByID, GodWishAlgorithmByID, GodWishLevelByID,
         GodWishQualityByID, IntensifyAlgorithmByID, LevelBaseByType, LevelDistributionSectionByID, LevelRoomByID,
         LocalizationByID, MonsterByID, MonsterAIByID, MonsterGenAlgorithmByID, MonsterGroupByID,
         MonsterWaveRatioByWaveCount, PropByID, PropByType, RoleByID, RoleResourceByID, SkillByID);

namespace Tables {

// Calls visit(name, rows) for every table.
template <class T, class F> void ForEachTable(T& table, F&& visit) {
    Ashvane::Engine::ForEachMember<Table>([&]<class M>(std::string_view name, M Table::* member) {
        // Checked at compile time, so visit is never instantiated for members that aren't lists,
        // such as an index.
        if constexpr (IsList<M>) visit(name, table.*member);
    });
}

template <class Row> struct TableFinder {  // finds the table whose rows have the type Row
    std::vector<Row> Table::* Found = nullptr;
    std::string_view Name;

    void operator()(std::string_view name, std::vector<Row> Table::* rows) { Found = rows, Name = name; }
    // Takes the members of other types: an ellipsis ranks last in overload resolution, so a
    // matching list goes to the overload above.
    void operator()(std::string_view, ...) {}
};

template <class Row> TableFinder<Row> FindTable() {
    TableFinder<Row> finder;
    Ashvane::Engine::ForEachMember<Table>(finder);
    return finder;
}

// Row must be the row type of a described table; otherwise Found stays null and must not be
// applied to the table.
template <class Row> const std::vector<Row>& RowsOf(const Table& table) { return table.*FindTable<Row>().Found; }

}  // namespace Tables
