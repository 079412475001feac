/*
 * Feeds ReadCsv short texts and compares the rows, their line numbers and the faults that come
 * back.
 */
#include "tools/pack_tables/Csv.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

TEST(Csv, ReadsCellsInAndOutOfQuotes) {
    Ashvane::Engine::Faults faults;
    const auto rows = ReadCsv(
        "ID,Text\n"
        "# a remark, \"whatever\" it says\n"
        "\n"
        "1,\"Wake it, and \"\"the room\"\"\nwakes too.\"\r\n"
        "2,\n"
        "\"\",x",
        "Texts.csv", faults);
    EXPECT_EQ(faults.Text(), "");
    ASSERT_EQ(rows.size(), 4u);
    EXPECT_THAT(rows[0].Cells, ElementsAre("ID", "Text"));
    EXPECT_THAT(rows[1].Cells, ElementsAre("1", "Wake it, and \"the room\"\nwakes too."));
    EXPECT_THAT(rows[2].Cells, ElementsAre("2", ""));
    EXPECT_THAT(rows[3].Cells, ElementsAre("", "x"));
    EXPECT_EQ(rows[1].Line, 4);
    EXPECT_EQ(rows[2].Line, 6) << "the row before it takes two lines";
}

TEST(Csv, RefusesQuotesInsideACell) {
    for (const char* row : {"1,\"open", "1,\"a\"b,2"}) {
        Ashvane::Engine::Faults faults;
        // A single bad cell empties the whole result, the good heading included, and leaves one
        // fault.
        EXPECT_TRUE(ReadCsv(std::string("ID,Text\n") + row, "Texts.csv", faults).empty());
        EXPECT_THAT(faults.Texts, ElementsAre("Texts.csv:2: quotes must enclose a whole cell"));
    }
}
