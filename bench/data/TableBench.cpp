/*
 * Compares the loading of the game's table format with that of protobuf messages, and measures the
 * search for a row by its ID. The rows are built once as constants, and TableFile and MessageFile
 * write the same seven lists into the two formats. Load times the reading for both, so that they
 * differ only in the function that is passed to it. FindARow loads the table once and then times
 * nothing but lookups.
 */
#include <benchmark/benchmark.h>

#include <memory>
#include <random>
#include <string>
#include <vector>

#include "ToMessage.h"
#include "data/rows/DescribeRows.h"
#include "data/tables.pb.h"
#include "data/tables/Table.h"
#include "data/tables/TableReader.h"
#include "data/tables/TableWriter.h"

// A data file of 20 MB: the game's largest tables, with typical rows, each repeated 350 times.

namespace {

// Scales all tables together. The row counts below add up to 570, so 350 times makes 199,500 rows.
constexpr int Times = 350;

// Copies one row and counts its ID up, so that the IDs are unique within a table: 23 monsters
// become 8050 rows with the IDs 101 to 8150. All other fields are equal in each copy.
template <class Row> std::vector<Row> Repeat(int rows, Row row) {
    std::vector<Row> repeated(std::size_t(rows * Times), row);
    for (std::size_t i = 0; i < repeated.size(); ++i) repeated[i].ID += int(i);
    return repeated;
}

Tables::GodWish Wish() {
    Tables::GodWish wish;
    wish.ID = 51101;
    wish.Icon = "Wish_Zeus_NormalAttack";
    wish.GodType = Tables::GodType::Zeus;
    wish.WishSlot = Tables::WishSlot::NormalAttack;
    wish.Name = "Thunder's Edge";
    wish.Description = "Your attacks call down a bolt on whoever they hit.";
    // The copies keep these numbers, so after the first row they no longer follow the wish's own
    // ID.
    wish.LevelList = {511011, 511012, 511013, 511014};
    wish.QualityList = {511011, 511012, 511013, 511014};
    wish.PrepositionGroups = {"51101,51201,51301"};
    wish.PrepositionCounts = {1};
    wish.DisplayVariableName = "Damage";
    wish.VariableName0 = "Damage";
    wish.VariableValue0 = 4;
    return wish;
}

const auto Sentences =
    Repeat<Tables::DramaSentence>(86, {.ID = 30310,
                                       .ActorID = 2,
                                       .Tachie = "Felix_half",
                                       .NextID = -1,
                                       .Text = "Ten of the eleven have been scratched out. Carefully.",
                                       .ViewTimeLength = 5.3f});
// 72 times 350 makes 25,200 wishes with the IDs 51101 to 76300. FindARow takes its keys from here.
const auto Wishes = Repeat<Tables::GodWish>(72, Wish());
const auto Levels = Repeat<Tables::GodWishLevel>(96, {.ID = 511011, .VariableName0 = "Damage", .VariableValue0 = 2});
// The largest number of rows in the file: 195 times 350 makes 68,250.
const auto Qualities =
    Repeat<Tables::GodWishQuality>(195, {.ID = 511011, .VariableName0 = "Damage", .VariableValue0 = 4});
const auto Rooms = Repeat<Tables::LevelRoom>(
    58, {.ID = 10301,
         .ThemeID = 1,
         .LevelType = Tables::LevelType::Encounter,
         .SceneRes = "Room_Colonnade",
         .MonsterGenGroups = {101, 102},
         .MonsterGroupRandomWeight = {10, 10},
         .IsRepeatable = true,
         .EntranceDirs = {Tables::EntranceDir::LeftSide, Tables::EntranceDir::RightSide},
         .ExitDirs = {Tables::EntranceDir::LeftSide},
         .InGameRewards = {Tables::PropType::BlasphemyFlagstone, Tables::PropType::BloodCrystal},
         .MetaRewards = {Tables::PropType::BuildingMaterials},
         .GodWishAlgorithmID = 1,
         .IntensifyAlgorithmID = 1});
const auto Monsters = Repeat<Tables::Monster>(23, {.ID = 101,
                                                   .Name = "Terrace Husk",
                                                   .ThemeID = 1,
                                                   .Category = Tables::MonsterCategory::Normal,
                                                   .Type = Tables::MonsterType::CloseRange,
                                                   .ActType = Tables::MonsterActType::Ground,
                                                   .Res = 1,
                                                   .DifficultyRating = 10,
                                                   .MaxAlive = 4,
                                                   .NormalHP = 40,
                                                   .Speed = 3.2f,
                                                   .AIParam = 1,
                                                   .Logic = "Tree_Husk",
                                                   .Skills = {30101, 30102},
                                                   .BodyMass = 1,
                                                   .CanBeRetreated = true});
const auto Skills = Repeat<Tables::Skill>(40, {.ID = 11101,
                                               .Name = "First Arrow",
                                               .Type = Tables::SkillType::NormalAttack,
                                               .VariableName0 = "Damage",
                                               .VariableValue0 = 9,
                                               .VariableName1 = "DamagePower",
                                               .VariableValue1 = 1,
                                               .VariableName2 = "SkillSpeed",
                                               .VariableValue2 = 1,
                                               .VariableName3 = "Range",
                                               .VariableValue3 = 1});

// Writes the same lists in the same order as MessageFile. A table that is added to one must be
// added to the other, or the comparison no longer holds.
std::string TableFile() {
    Tables::TableWriter writer;
    writer.WriteTable("DramaSentence", Sentences);
    writer.WriteTable("GodWish", Wishes);
    writer.WriteTable("GodWishLevel", Levels);
    writer.WriteTable("GodWishQuality", Qualities);
    writer.WriteTable("LevelRoom", Rooms);
    writer.WriteTable("Monster", Monsters);
    writer.WriteTable("Skill", Skills);
    return writer.Take();
}

std::string MessageFile() {
    Measured::Tables tables;
    // The add function appends an empty message and returns a pointer to it, which ToMessage fills
    // in place, so no message is copied.
    for (const auto& row : Sentences) Measured::ToMessage(row, *tables.add_dramasentencerows());
    for (const auto& row : Wishes) Measured::ToMessage(row, *tables.add_godwishrows());
    for (const auto& row : Levels) Measured::ToMessage(row, *tables.add_godwishlevelrows());
    for (const auto& row : Qualities) Measured::ToMessage(row, *tables.add_godwishqualityrows());
    for (const auto& row : Rooms) Measured::ToMessage(row, *tables.add_levelroomrows());
    for (const auto& row : Monsters) Measured::ToMessage(row, *tables.add_monsterrows());
    for (const auto& row : Skills) Measured::ToMessage(row, *tables.add_skillrows());
    return tables.SerializeAsString();
}

// Measures the loading, but not the destruction of what was loaded.
template <class T, class F> void Load(benchmark::State& state, const std::string& file, F&& read) {
    for (auto _ : state) {
        // Made within the timing, so the result includes the construction of the empty object.
        auto loaded = std::make_unique<T>();
        read(*loaded);
        // The object must be destroyed while the clock stands still. Without the reset, the
        // pointer would do it at the end of the iteration, after the timing has resumed.
        state.PauseTiming();
        loaded.reset();
        state.ResumeTiming();
    }
    // Turns the time into a rate: 20 MB in 50 ms are 400 MB/s. The two formats needn't give files
    // of the same size, so compare their times and not their rates.
    state.SetBytesProcessed(state.iterations() * std::int64_t(file.size()));
}

// Aim: 400 MB/s, and half the time of protobuf messages with the same rows.
void LoadTables(benchmark::State& state) {
    const std::string file = TableFile();
    Load<Tables::Table>(state, file, [&](Tables::Table& table) {
        // A reader is made for each iteration, so that each one starts at the beginning of the
        // file.
        Tables::TableReader reader(file);
        table.Deserialize(reader);
    });
}
BENCHMARK(LoadTables)->Unit(benchmark::kMillisecond);

void LoadTheSameRowsAsMessages(benchmark::State& state) {
    const std::string file = MessageFile();
    Load<Measured::Tables>(state, file, [&](Measured::Tables& tables) { tables.ParseFromString(file); });
}
BENCHMARK(LoadTheSameRowsAsMessages)->Unit(benchmark::kMillisecond);

// Aim: 20 ns.
void FindARow(benchmark::State& state) {
    const std::string file = TableFile();
    Tables::Table table;
    Tables::TableReader reader(file);
    table.Deserialize(reader);
    // The fixed seed gives the same keys in each run, which keeps the results comparable.
    std::mt19937 random(1);
    std::vector<int> keys(4096);
    // Each key belongs to an existing wish, so only successful searches are measured. The random
    // order keeps the lookups from simply walking through neighbouring rows, and a key may occur
    // more than once.
    for (int& key : keys) key = Wishes[random() % Wishes.size()].ID;
    for (auto _ : state) {
        // One iteration is 4096 lookups, so at 20 ns each it takes about 82 us.
        for (const int key : keys) benchmark::DoNotOptimize(table.GodWishByID.Find(key));
    }
    // Reports lookups per second, since the time shown is for a whole round of keys: 20 ns for
    // each are 50 million per second.
    state.SetItemsProcessed(state.iterations() * std::int64_t(keys.size()));
}
BENCHMARK(FindARow);

}  // namespace
