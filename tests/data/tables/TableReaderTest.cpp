/*
 * Checks how a reader turns the bytes of a record into a described struct. Bytes writes the input,
 * the fixture's Read stores it, fills a fresh Purse from it and returns that, and the tests
 * compare the result with the written values and the defaults. A field is matched by its type
 * together with its index, so the tests cover changed order, repetition, unknown fields and
 * damaged input. The stored input has to outlive the returned Purse, whose texts are views.
 */
#include "data/tables/TableReader.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <deque>

#include "data/tables/Bytes.h"
#include "engine/base/Error.h"

using Ashvane::Engine::Error;
using testing::ElementsAre;

namespace {

// Bronze is 1, the number that the list of kinds stores below; a number without a name, such as
// 99, is tested too.
enum class Metal { None, Bronze };

struct Coin {
    // Not zero, so that a record without this field can be told from one that was cleared.
    int Value = 7;
    std::string_view Face;
};

struct Purse {  // a field of every type that a file can hold
    // These defaults differ from what the tests write to the same fields, so a field that was left
    // alone is noticed.
    std::int16_t Small = 1;
    std::int32_t Number = 2;
    std::int64_t Large = 3;
    std::uint16_t SmallCount = 4;
    std::uint32_t Count = 5;
    std::uint64_t LargeCount = 6;
    float Weight = 7;
    std::string_view Owner = "nobody";
    bool Open = false;
    Metal Kind = Metal::None;
    Coin First;
    double Exact = 8;
    std::vector<int> Numbers;
    std::vector<std::string_view> Names;
    std::vector<Metal> Kinds;
    std::vector<Coin> Coins;
};

// Added to a type to say that the field belongs to a list. With List + 2 a field holds one more
// number, but with List + 11 its value is a count, and that many sized records follow it.
constexpr std::uint32_t List = 100;

}  // namespace

DESCRIBE(Coin, (), Value, Face);
// The position in this list is the index in the file, counted from 0: Small is 0, Number is 1 and
// Coins is 15. Moving a name here changes which bytes it is read from.
DESCRIBE(Purse, (), Small, Number, Large, SmallCount, Count, LargeCount, Weight, Owner, Open, Kind, First, Exact,
         Numbers, Names, Kinds, Coins);

namespace {

class TableReaderTest : public testing::Test {
protected:
    // The body is moved into the deque first and the reader is built on the stored string, not on
    // the parameter, which ends with this call. A test may call Read several times: adding to the
    // end of a deque doesn't move its elements, so views from earlier calls stay valid.
    Purse Read(std::string body, bool convertNewLine = false) {
        Purse purse;
        TableReader& reader = m_Readers.emplace_back(m_Files.emplace_back(std::move(body)));
        reader.ConvertNewLine = convertNewLine;
        reader.ReadFields(purse);
        return purse;
    }

private:
    using TableReader = Tables::TableReader;
    std::deque<std::string> m_Files;  // kept, because the texts that were read refer to them
    std::deque<TableReader> m_Readers;
};

// The fields are written from the last index to the first, so a reader that expects them in
// ascending order would fail.
TEST_F(TableReaderTest, ReadsEveryTypeOfFieldInAnyOrder) {
    const Purse purse = Read(Bytes()
                                 .Field(12, 11, 0.1)
                                 .Field(11, 10, Bytes().Field(8, 1, "owl"))
                                 .Field(10, 9, 99)
                                 .Field(9, 8, '\2')
                                 .Field(8, 7, "Felix")
                                 .Field(7, 6, 0.5f)
                                 .Field(6, 5, ~std::uint64_t(0))
                                 .Field(5, 4, ~std::uint32_t(0))
                                 .Field(4, 3, std::uint16_t(65535))
                                 .Field(3, 2, std::int64_t(-5'000'000'000))
                                 .Field(2, 1, -2)
                                 .Field(1, 0, std::int16_t(-1)));
    EXPECT_EQ(purse.Small, -1);
    EXPECT_EQ(purse.Number, -2);
    EXPECT_EQ(purse.Large, -5'000'000'000);
    EXPECT_EQ(purse.SmallCount, 65535);
    EXPECT_EQ(purse.Count, ~std::uint32_t(0));
    EXPECT_EQ(purse.LargeCount, ~std::uint64_t(0));
    EXPECT_EQ(purse.Weight, 0.5f);
    EXPECT_EQ(purse.Owner, "Felix");
    // The stored byte is 2: a value other than 0 and 1 counts as true as well.
    EXPECT_TRUE(purse.Open);
    EXPECT_EQ(int(purse.Kind), 99) << "values without a name are kept";
    EXPECT_EQ(purse.First.Face, "owl");
    EXPECT_EQ(purse.First.Value, 7) << "a field that isn't there has its default";
    EXPECT_EQ(purse.Exact, 0.1);
}

// A single value is replaced, so Number ends as 20 and not 10, while list fields add to what came
// before, even with other fields between them.
TEST_F(TableReaderTest, RepeatedFieldsReplaceAValueAndLengthenAList) {
    const Bytes coin = Bytes().Field(2, 0, 3);
    const Purse purse = Read(Bytes()
                                 .Field(List + 2, 12, 5)
                                 .Field(2, 1, 10)
                                 .Field(List + 8, 13, "")
                                 .Field(List + 2, 12, 6)
                                 .Field(List + 11, 15, 2)
                                 .Sized(coin)
                                 .Sized("")
                                 .Field(List + 8, 13, "b")
                                 .Field(2, 1, 20)
                                 .Field(List + 11, 15, 1)
                                 .Sized(coin)
                                 .Field(List + 10, 14, 1)
                                 .Field(List + 11, 15, 0));
    EXPECT_THAT(purse.Numbers, ElementsAre(5, 6));
    EXPECT_EQ(purse.Number, 20);
    EXPECT_THAT(purse.Names, ElementsAre("", "b"));
    EXPECT_THAT(purse.Kinds, ElementsAre(Metal::Bronze));
    // The counts 2, 1 and 0 add up to three coins; a count of 0 is valid and adds none.
    ASSERT_EQ(purse.Coins.size(), 3u);
    EXPECT_EQ(purse.Coins[0].Value, 3);
    // This record was empty, and an empty record still makes an element, with the default value.
    EXPECT_EQ(purse.Coins[1].Value, 7);
}

// An unknown field has to be passed over by exactly the length that its type implies, or the next
// tag would be read from the wrong place. Number comes after the skipped fields and so proves that
// the position was still right.
TEST_F(TableReaderTest, SkipsWhatItDoesNotKnow) {
    const Purse purse = Read(Bytes()
                                 .Field(1, 40, std::int16_t(1))
                                 .Field(9, 40, '\1')
                                 .Field(12, 40, 1.0)
                                 .Field(8, 40, "skipped")
                                 .Field(List + 6, 40, std::uint64_t(1))
                                 .Field(List + 8, 40, "skipped")
                                 .Field(List + 11, 40, 2)
                                 .Sized("any")
                                 .Sized("")
                                 .Field(2, 2, 1)  // a known index, but another type
                                 .Field(2, 1, 42)
                                 .Put("end"));  // too short for a tag
    EXPECT_EQ(purse.Number, 42);
    // Index 2 is Large, but the file gave it type 2 instead of 3, so the default stays.
    EXPECT_EQ(purse.Large, 3);
}

TEST_F(TableReaderTest, TextsAreUtf8AndStayAsTheyAre) {
    // The text holds a backslash followed by an n, not a line break, and one byte that isn't valid
    // UTF-8. That byte becomes U+FFFD in both modes; the pair becomes a line break only when the
    // conversion is on.
    const Bytes stored = Bytes().Field(8, 7, "弓\\n\xff!\\n\\n");
    EXPECT_EQ(Read(stored).Owner, "弓\\n\uFFFD!\\n\\n");
    EXPECT_EQ(Read(stored, true).Owner, "弓\n\uFFFD!\n\n");
}

TEST_F(TableReaderTest, SaysWhatIsWrong) {
    const Bytes coin = Bytes().Field(2, 0, 3);  // 8 bytes
    // Lengths are checked against the enclosing record, not just the file: with a stated size of
    // 7, the 8 bytes of the coin don't fit although the file has them. A count or length of ~0u
    // must fail at the bound too. An unknown single record is refused, unlike an unknown list of
    // records, which can be skipped.
    const struct {
        const char* Name;
        Bytes Body;
        const char* Error;
    } cases[] = {
        {"a number cut off", Bytes().Put(2u << 16 | 1).Put("abc"), "Out of struct bound"},
        {"a text cut off", Bytes().Field(8, 7, "abcd").Cut(1), "Out of struct bound"},
        {"a text without end", Bytes().Field(8, 7, "").Cut(4).Put(~0u), "Out of struct bound"},
        {"a record larger than its owner", Bytes().Field(11, 10, coin).Cut(1), "Out of struct bound"},
        {"a field larger than its record", Bytes().Put(11u << 16 | 10).Put(7).Put(coin), "Out of struct bound"},
        {"more records than there are", Bytes().Field(List + 11, 15, ~0u).Sized(coin), "Out of struct bound"},
        {"skipped records cut off", Bytes().Field(List + 11, 40, ~0u).Sized(coin), "Out of struct bound"},
        {"an unknown single record", Bytes().Field(11, 40, coin), "Invalid tag type"},
        {"a list of doubles", Bytes().Field(List + 12, 40, 1.0), "Invalid tag type"},
        {"no type", Bytes().Field(0, 0, 0), "Invalid tag type"},
        {"a list of no type", Bytes().Field(List, 0, 0), "Invalid tag type"},
        {"a type between values and lists", Bytes().Field(13, 0, 0), "Invalid tag type"},
    };
    for (const auto& [name, body, error] : cases) {
        EXPECT_THAT([&] { Read(body); }, testing::ThrowsMessage<Error>(error)) << name;
    }
}

}  // namespace
