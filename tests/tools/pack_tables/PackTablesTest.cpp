/*
 * Spoils copies of the game's tables and checks which mistakes PackTables reports, and where. Each
 * test starts from an unspoiled copy, changes files on the disk and then packs the folder anew,
 * mostly through Mistakes. Apply changes one cell and tells its line, so that the expected place
 * needn't be written by hand. Together the tests show two stages: while a table can't be read, the
 * rules about the game's contents aren't tried and nothing is packed, but a table that only breaks
 * such a rule is still packed.
 */
#include "tools/pack_tables/PackTables.h"

#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>

#include "engine/files/Files.h"
#include "support/FreshFolder.h"
#include "tools/pack_tables/Csv.h"

using namespace Ashvane::Engine;
using testing::Contains;
using testing::ElementsAre;
using testing::StartsWith;

namespace {

// The game's own tables, in a folder where they may be spoiled.
class PackTablesTest : public testing::Test {
protected:
    // The body runs after the members below have been set, so m_Folder already names the copy.
    PackTablesTest() { Restore(); }
    // Deletes the copy first, so that no changed or renamed file is left over. On the first call
    // there is nothing to delete, which remove_all doesn't take for an error.
    void Restore() const {
        std::filesystem::remove_all(m_Folder);
        std::filesystem::copy(std::string(ASHVANE_CONTENT) + "/tables", m_Folder);
    }
    std::string FileOf(const std::string& table) const { return m_Folder + "/" + table + ".csv"; }

    // Packs the folder as it stands on the disk at each call, so a change counts only once it has
    // been written. The packed rows are dropped.
    std::vector<std::string> Mistakes() const {
        Faults faults;
        PackTables(m_Folder, faults);
        return faults.Texts;
    }

    FreshFolder m_Fresh;
    // Built from m_Fresh, which must therefore stay declared before it.
    const std::string m_Folder = m_Fresh.Path() + "/tables";
};

// Row 0 is the heading, and the data begin at row 1. Faults found while reading are dropped, as
// the tests look only at those from PackTables.
std::vector<CsvRow> ReadRows(const std::string& file) {
    Faults faults;
    return ReadCsv(Files::Read(file).value(), file, faults);
}

// Puts each cell in quotes, so that commas and line breaks inside it stay part of it: the cells 1
// and a,b become "1","a,b". Remarks and blank lines vanish from the file, because ReadCsv gives no
// rows for them.
void WriteRows(const std::string& file, const std::vector<CsvRow>& rows) {
    std::string text;
    for (const CsvRow& row : rows) {
        text += fmt::format("\"{}\"\n", fmt::join(row.Cells, "\",\""));
    }
    ASSERT_TRUE(Files::Write(file, text).Good);
}

// One changed cell and the mistake it must cause. The tests fill it by position, so the order of
// the fields matters.
struct Change {
    const char* Table;
    const char* Where;  // "Column=Value" of the row that is meant, the first one; "": any
    const char* Column;
    const char* Value;
    const char* Mistake;  // how it begins
};

// Returns the line of the changed row.
int Apply(const Change& change, const std::string& file) {
    std::vector<CsvRow> rows = ReadRows(file);
    // Gives the index of a column in the heading, or the number of columns if none has this name.
    const auto columnOf = [&](std::string_view name) {
        return std::size_t(std::ranges::find(rows[0].Cells, name) - rows[0].Cells.begin());
    };
    const std::string_view where = change.Where;
    // "ID=1" is cut at the equals sign into the column ID and the value 1. An empty condition
    // looks at no column, so the 0 is never used.
    const std::size_t column = where.empty() ? 0 : columnOf(where.substr(0, where.find('=')));
    // Starts behind the heading and stops at the first match. With an empty condition that is the
    // first data row.
    const auto row = std::ranges::find_if(rows.begin() + 1, rows.end(), [&](const CsvRow& candidate) {
        return where.empty() || candidate.Cells[column] == where.substr(where.find('=') + 1);
    });
    EXPECT_NE(row, rows.end()) << change.Table << " has no row with " << where;
    // Throws if the heading has no such column, so a misspelt name in a test can't go unnoticed.
    row->Cells.at(columnOf(change.Column)) = change.Value;
    WriteRows(file, rows);
    return int(row - rows.begin()) + 1;
}

TEST_F(PackTablesTest, FindsNothingWrongWithTheGame) { EXPECT_THAT(Mistakes(), ElementsAre()); }

TEST_F(PackTablesTest, SaysWhichCellIsWrong) {
    // The groups go from single values over keys and references to rules between tables. Some
    // values are chosen for their edge: 3000000000 is a whole number but more than 2147483647, the
    // most that 32 bits with a sign can hold, and the byte 0xFF never occurs in UTF-8. "2，4|5，6"
    // is written correctly, but rooms 4 and 5 are neighbours, so the hammers could follow each
    // other.
    const Change changes[] = {
        {"Monster", "", "Speed", "fast", "\"fast\" isn't a number"},
        {"Monster", "", "MaxAlive", "1.5", "\"1.5\" isn't a whole number"},
        {"Monster", "", "MaxAlive", "3000000000", "\"3000000000\" isn't a whole number"},
        {"Monster", "", "CanFly", "yes", "\"yes\" is neither true nor false"},
        {"Monster", "", "Category", "Big", "there is no \"Big\", valid: None, Normal, MiniBoss, Boss, Summoned"},
        {"Monster", "", "Skills", "30101||30102", "an entry of the list is empty"},
        {"Monster", "", "Name", "\xff", "the text isn't UTF-8"},
        {"Monster", "", "Speed", "1e30", "1e30 is far too large"},
        {"Global", "", "FlagstoneTouchRadius", "-1", "-1 can't be less than 0"},

        {"Role", "ID=1", "ID", "2", "another row has the same key"},
        {"GodWish", "", "Exclusions", "999999", "there is no GodWish 999999"},
        {"Drama", "", "SentenceList", "999999", "there is no DramaSentence 999999"},
        {"BossSkill", "", "Stage2SkillWeight", "1", "Stage2SkillPool has another length"},

        {"MonsterGenAlgorithm", "", "MaxMonsterWaveNum", "9", "there is no ratio for 9 waves"},
        {"Chapter", "", "Themes", "99", "theme 99 has no monsters"},
        {"Monster", "", "NormalHP", "0", "must be more than 0"},
        {"Monster", "", "Category", "", "without one it never appears"},
        {"Monster", "", "ThemeID", "7", "no chapter has this theme"},
        {"Monster", "", "Type", "", "without one it has no spawn points"},
        {"MonsterGenAlgorithm", "", "MaxActiveEnemy", "", "a wave may never appear"},

        {"RoleResource", "", "Res", "", "the cell can't be empty"},
        {"Role", "", "Res", "", "the cell can't be empty"},
        {"LevelRoom", "", "SceneRes", "", "the cell can't be empty"},
        {"Role", "", "BasicMovementSpeed", "", "must be more than 0"},

        {"RoleLevelProperty", "", "Exp", "0", "every level but the last must need experience"},
        {"RoleLevelProperty", "", "Health", "99", "the profile promises it, but the hero has 85"},
        {"Global", "", "HammerDropLevelSection", "2,4", "\"2,4\" isn't two rooms with a full-width comma between"},
        {"Global", "", "HammerDropLevelSection", "2，4|5，6", "two hammers in a row around room 4"},
        {"Localization", "", "Chinese", "", "the text is missing"},
        {"Localization", "", "English", "Shield broken！", "the text has Chinese letters"},
        {"Localization", "ID=247", "English", "Needs level {0}", "the languages have places for different values"},
        {"Localization", "ID=2", "English", "Shield broken {0}", "the text \"Shield broken {0}\" asks for more values"},
        {"Localization", "ID=222", "Chinese", "{", "the text \"{\" has a brace without its other"},

        {"GodWish", "WishType=Legend", "QualityList", "", "legends and doubles have one quality"},
        {"GodWish", "Category=God", "GodType", "", "no god offers it"},
        {"GodWish", "WishSlot=None", "Layer", "3", "minor wishes are drawn from layers 1 and 2 only"},
        {"GodWish", "", "Description", "", "the text is missing"},
        {"GodWish", "WishSlot=None", "WishSlot", "Dash", "it would take the place of the main wish"},
        {"GodWish", "PrepositionCounts=1", "PrepositionGroups", "x", "\"x\" isn't the number of a wish"},
        {"GodWishQuality", "", "VariableName0", "Powwer", "the card of wish 71101 shows \"Power\""},
        {"GodWishQuality", "VariableName0=Power", "VariableValue0", "0.123", "the card of wish"},

        {"LevelRoom", "LevelType=Encounter", "ThemeID", "7", "no chapter has this theme"},
        {"LevelRoom", "LevelType=Encounter", "LevelType", "", "a room needs a type"},
        {"LevelRoom", "LevelType=Encounter", "InGameRewards", "RemouldHammer", "needs the blood crystal"},
        {"LevelRoom", "LevelType=Challenge", "ExitDirs", "LeftSide|RightSide", "a challenge has one exit"},
        {"LevelRoom", "LevelType=Boss", "EntranceDirs", "LeftSide|RightSide", "a boss has one entrance"},
        {"LevelDistributionSection", "ID=3092", "LevelType", "Safety", "no room of this type has the boss's entrance"},
        {"Chapter", "IsFirstChapter=true", "LevelRoomNum", "50", "a chapter without a boss must be at least two rooms"},
        {"Chapter", "IsFirstChapter=true", "DistributionSections", "", "room 1 may find no type that is possible"},

        {"Drama", "", "SectionPlayMode", "None", "it would never end"},
        {"DramaSentence", "", "ActorID", "999", "the speaker is neither a role nor a flagstone"},
    };
    for (const Change& change : changes) {
        // Without this the changes would pile up, and one unreadable cell would keep the later
        // rules from being tried.
        Restore();
        const std::string file = FileOf(change.Table);
        const int line = Apply(change, file);
        // The first entry expects a text that begins with: tables/Monster.csv:2: Speed: "fast"
        // isn't a number. Others may stand beside it, since one changed cell can break several
        // rules.
        EXPECT_THAT(Mistakes(), Contains(StartsWith(fmt::format("tables/{}.csv:{}: {}: {}", change.Table, line,
                                                                change.Column, change.Mistake))));
    }
}

TEST_F(PackTablesTest, FindsDramasThatNeverEnd) {
    const std::string file = FileOf("DramaSentence");
    std::vector<CsvRow> rows = ReadRows(file);
    const auto next = std::size_t(std::ranges::find(rows[0].Cells, "NextID") - rows[0].Cells.begin());
    // The first sentence becomes its own successor, which is the shortest possible circle.
    rows[1].Cells[next] = rows[1].Cells[0];
    WriteRows(file, rows);
    EXPECT_THAT(Mistakes(), Contains(testing::EndsWith("runs in a circle")));
}

TEST_F(PackTablesTest, SaysWhichColumnsAndTablesAreWrong) {
    std::vector<CsvRow> rows = ReadRows(FileOf("ComboKill"));
    // A renamed column counts twice: the old name is missing, and the new one is unknown.
    rows[0].Cells[1] = "RangeBegins";
    // This also counts twice, as the name that stood here is missing and ID now occurs a second
    // time.
    rows[0].Cells[3] = "ID";
    WriteRows(FileOf("ComboKill"), rows);
    rows = ReadRows(FileOf("Authority"));
    rows[2].Cells.pop_back();
    WriteRows(FileOf("Authority"), rows);
    std::filesystem::rename(FileOf("Prop"), FileOf("Props"));
    // ElementsAre allows nothing more and no other order, so a damaged table mustn't draw further
    // mistakes from its cells or from tables that refer to it.
    EXPECT_THAT(Mistakes(), ElementsAre("tables/Authority.csv:3: 2 cells for 3 columns",
                                        "tables/ComboKill.csv:1: the column RangeBegin is missing",
                                        "tables/ComboKill.csv:1: the column Weight is missing",
                                        "tables/ComboKill.csv:1: the game reads no column \"RangeBegins\"",
                                        "tables/ComboKill.csv:1: there is another column \"ID\"",
                                        "tables/Prop.csv: the table is missing or empty",
                                        "tables/Props.csv: the game has no such table"));
}

TEST_F(PackTablesTest, ATableWithSemicolonsOrWithoutAFirstChapterIsOneMistake) {
    Apply({"Chapter", "IsFirstChapter=true", "IsFirstChapter", "", ""}, FileOf("Chapter"));
    // No single row is to blame, so the text has no line number. The test gives Apply an empty
    // Mistake because it compares the whole text here.
    EXPECT_THAT(Mistakes(), ElementsAre("tables/Chapter.csv: IsFirstChapter: one chapter must be the first"));
    std::string text = Files::Read(FileOf("Monster")).value();
    std::ranges::replace(text, ',', ';');
    ASSERT_TRUE(Files::Write(FileOf("Monster"), text).Good);
    // The chapters still lack a first one, but that isn't told now, because the monsters can't be
    // read.
    EXPECT_THAT(Mistakes(), ElementsAre("tables/Monster.csv:1: commas must separate the cells, not semicolons"));
}

TEST_F(PackTablesTest, PacksTablesThatBreakARuleAndTellsTheRestOfThoseThatCantBeRead) {
    // 0 can be read as a number and only breaks a rule, so the rows are packed all the same.
    Apply({"Monster", "", "NormalHP", "0"}, FileOf("Monster"));
    Faults faults;
    EXPECT_FALSE(PackTables(m_Folder, faults).Rows.empty());
    Apply({"Monster", "", "Speed", "fast"}, FileOf("Monster"));
    Apply({"Global", "", "QualityName", "One"}, FileOf("Global"));
    // Both unreadable cells are told in one go, though they are in different tables. The NormalHP
    // of 0 is still in the file but goes unmentioned until the tables can be read.
    EXPECT_THAT(Mistakes(), ElementsAre(StartsWith("tables/Monster.csv:2: Speed: "),
                                        StartsWith("tables/Global.csv:2: QualityName: ")));
    EXPECT_TRUE(PackTables(m_Folder, faults).Rows.empty());
}

}  // namespace
