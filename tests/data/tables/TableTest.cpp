/*
 * Checks the loading of a whole table file, from its header through its groups of rows to the
 * lookups by key. Header and Rows build the bytes, and LoadedTable reads them in its constructor,
 * so a damaged file shows up as an exception from there. The last tests need no file: they compare
 * the row types with their descriptions and check how a GodWish turns its stored texts into
 * groups.
 */
#include "data/tables/Table.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "data/WholeDescription.h"
#include "data/rows/DescribeRows.h"
#include "data/tables/Bytes.h"
#include "data/tables/DescribeTable.h"
#include "data/tables/TableReader.h"
#include "engine/base/Error.h"

namespace Tables {

namespace {

using Ashvane::Engine::Error;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::ThrowsMessage;

const std::string Magic = "\x54\x41\x42\x54\x4F\x59";
// A sized text, then the version number 4. It uses Magic and so must be defined after it, because
// globals of one source file are initialised in order.
const Bytes Header = Bytes().Sized(Magic).Put(4u);

// 0x6F0000 is the tag that Field would write for type 111, a list of records, with index 0. The
// name of the table stands between this tag and the count of rows.
Bytes Rows(std::string_view table, std::vector<Bytes> rows) {
    Bytes bytes = Bytes().Put(0x6F0000u).Sized(table).Put(std::uint32_t(rows.size()));
    for (const Bytes& row : rows) bytes.Sized(row);
    return bytes;
}

struct LoadedTable : Table {
    // The reader gets the member File, since the parameter has been moved from by then. The base
    // Table is built before File, so reading has to wait for the constructor's body.
    explicit LoadedTable(std::string file) : File(std::move(file)) {
        TableReader reader(File);
        Deserialize(reader);
    }
    const std::string File;  // kept, because the texts of the table refer to it
};

TEST(Table, ListsRowsInTheOrderOfTheFileAndFindsThemByKey) {
    const LoadedTable table(
        Bytes()
            .Put(Header)
            .Put(Rows("Monster", {Bytes().Field(2, 0, 101).Field(8, 1, "Husk"), Bytes().Field(2, 0, 102)}))
            .Put(Rows("monster", {Bytes().Field(2, 0, 999)}))  // another name is another table
            .Put(7u)                                           // a tag that no table begins with
            .Put(Rows("Prop", {Bytes().Field(2, 0, 1).Field(10, 1, 4), Bytes().Field(2, 0, 2).Field(10, 1, 4)}))
            .Put(Rows("Monster", {Bytes().Field(2, 0, 101).Field(8, 1, "Old Husk")}))
            .Put("end"));
    // Two groups named "Monster" add up, 2 rows and 1 row, although other tables stand between
    // them.
    ASSERT_EQ(table.Monster.size(), 3u);
    EXPECT_EQ(table.Monster[0].Name, "Husk");
    EXPECT_EQ(table.MonsterByID.At(101).Name, "Old Husk") << "the last of several rows counts";
    // The lookup leads to the row in the list itself, not to a copy.
    EXPECT_EQ(table.MonsterByID.Find(102), &table.Monster[1]);
    // Both props have type 4, so here too the later one, with ID 2, is found.
    EXPECT_EQ(table.PropByType.At(PropType::RemouldHammer).ID, 2);
    EXPECT_THAT(table.Skill, IsEmpty());

    // Find answers a missing key with null, while At throws and names the lookup and the key.
    EXPECT_EQ(table.MonsterByID.Find(999), nullptr);
    EXPECT_THAT([&] { table.MonsterByID.At(999); }, ThrowsMessage<Error>("MonsterByID has no row 999"));
    EXPECT_THROW(table.GetKeyValue_Global(), std::out_of_range);
}

TEST(Table, RowsBeginWithTheirDefaults) {
    // A row without bytes still counts as a row.
    const LoadedTable table(Bytes().Put(Header).Put(Rows("Prop", {Bytes()})).Put(Rows("GodWish", {Bytes()})));
    EXPECT_EQ(table.Prop[0].Type, PropType::BlasphemyFlagstone);
    EXPECT_EQ(table.Prop[0].Category, PropCategory::InGame);
    EXPECT_EQ(table.GodWish[0].Category, WishCategory::God);
    EXPECT_EQ(table.GodWish[0].WishType, WishType::Main);
    EXPECT_EQ(table.GodWish[0].VarValueType, VariableValueType::Number);
    EXPECT_EQ(table.GodWish[0].GodType, GodType::None);
}

TEST(Table, RefusesDamagedFiles) {
    // The version has to be exactly 4, so 3 and 5 both fail. The file with the other magic text
    // has a valid version, which leaves the text as the one reason to refuse it.
    const struct {
        const char* Name;
        Bytes File;
        const char* Error;
    } cases[] = {
        {"nothing", Bytes(), "Out of struct bound"},
        {"half a header", Bytes().Sized(Magic), "Out of struct bound"},
        {"another kind of file", Bytes().Sized("\x74\x61\x62\x74\x6F\x79").Put(4u), "Invalid table file"},
        {"an older version", Bytes().Sized(Magic).Put(3u), "Invalid table version"},
        {"a newer version", Bytes().Sized(Magic).Put(5u), "Invalid table version"},
        {"a table cut off", Bytes().Put(Header).Put(Rows("Skill", {Bytes().Field(2, 0, 1)})).Cut(1),
         "Out of struct bound"},
    };
    for (const auto& [name, file, error] : cases) {
        EXPECT_THAT([&] { LoadedTable table(file); }, ThrowsMessage<Error>(error)) << name;
    }
}

TEST(Table, RowsAreDescribedWhole) {
    // GodWish rows also keep their prepared groups, so their check gets the size of that optional
    // member; the other row types get 0.
    constexpr std::size_t PreparedGroups = sizeof(std::optional<std::vector<GodWish::PrepositionGroup>>);
    const Table table;
    ForEachTable(table, []<class Row>(std::string_view name, const std::vector<Row>&) {
        ExpectWholeDescription<Row>(name, std::same_as<Row, GodWish> ? PreparedGroups : 0);
    });
}

TEST(GodWish, ReadsWhichWishesMustBeOwnedBefore) {
    GodWish wish;
    EXPECT_THAT(wish.GetPrepositionGroups(), IsEmpty());

    // Starts from a new row, so that nothing prepared by the call above takes part.
    wish = GodWish();
    wish.PrepositionGroups = {"0", "101, +102", "103"};
    wish.PrepositionCounts = {0, 1, 0};
    const auto& groups = wish.GetPrepositionGroups();
    // The groups with a count of 0 are left out, even "103", which names a wish. In the group that
    // stays, the space and the plus sign are accepted.
    ASSERT_EQ(groups.size(), 1u);
    EXPECT_THAT(groups[0].GodWishIDs(), ElementsAre(101, 102));
    EXPECT_EQ(groups[0].RequireCount(), 1);
    // The second call returns the same object, so the texts aren't parsed again.
    EXPECT_EQ(&wish.GetPrepositionGroups(), &groups);
}

TEST(GodWish, RefusesGroupsThatCannotBeRead) {
    GodWish wish;
    wish.PrepositionGroups = {"101"};
    EXPECT_THROW(wish.GetPrepositionGroups(), std::out_of_range) << "a group without its number";
    // In turn: an empty entry between commas, no entry, a letter after the digits, a number beyond
    // 32 bits, and two signs.
    for (const char* group : {"101,,102", "", "10x", "99999999999", "+-1"}) {
        wish.PrepositionGroups = {group};
        wish.PrepositionCounts = {1};
        EXPECT_THROW(wish.GetPrepositionGroups(), Error) << group;
    }
    // The count is still {1} from the loop. A failed call must leave nothing prepared, or this
    // good text would not be read.
    wish.PrepositionGroups = {"101"};
    EXPECT_EQ(wish.GetPrepositionGroups().size(), 1u) << "the next call tries again";
}

}  // namespace

}  // namespace Tables
