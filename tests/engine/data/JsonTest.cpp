/*
 * Covers the Json value from parsing and number handling to the text it is written as. Most tests
 * go through a local helper that parses and demands that no fault is reported, while the test of
 * broken texts calls Json::Parse itself and inspects the faults. A value also knows the source and
 * path it was read from, which the messages about faults rely on.
 */
#include "engine/data/Json.h"

#include <gmock/gmock.h>

#include <limits>

#include "engine/data/Faults.h"

namespace Ashvane::Engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::StartsWith;

// A fault fails the test but does not end it. The name "Husk.json" is what the places in later
// expectations begin with.
Json Parse(std::string_view text) {
    Faults faults;
    Json json = Json::Parse(text, "Husk.json", faults);
    EXPECT_THAT(faults.Texts, ElementsAre());
    return json;
}

TEST(Json, KeepsTheOrderOfMembers) {
    // Each text is already in the form the writer uses, so it must come back byte for byte.
    // 9007199254740993 is 2^53 + 1, which a double cannot hold, so whole numbers must not pass
    // through one. 5.0 and -0.0 must stay recognizable as floats.
    for (const char* text : {
             R"({"z":1,"a":[true,false,null],"m":{"":"x"}})",
             "[9223372036854775807,-9223372036854775808,18446744073709551615,9007199254740993]",
             "[0.1,-2.5,5.0,-0.0,1e+300]",
             R"(["\"\\\b\f\n\r\t\u0001","/ ü 漢 😀"])",
             "[[],{}]",
             "null",
         })
        EXPECT_EQ(Parse(text).Text(), text);
    EXPECT_EQ(Parse(R"({"a":[1,{"b":[]}]})").Text(2), "{\n  \"a\": [\n    1,\n    {\n      \"b\": []\n    }\n  ]\n}");
    EXPECT_EQ(Parse(R"("\ud83d\ude00\u00fc")").ValueText(), "😀ü");
}

TEST(Json, WritesFloatsInTheirShortestForm) {
    // The float 0.1f is written by its own precision; widened to a double first, it would come out
    // as 0.10000000149011612. JSON has no numbers for infinity and NaN, so they become strings.
    const Json values = Json::Array({0.1f, 0.1, 16777216.0f, 1e-7f, std::numeric_limits<float>::max(),
                                     std::numeric_limits<double>::infinity(), std::numeric_limits<float>::quiet_NaN()});
    EXPECT_EQ(values.Text(), R"([0.1,0.1,16777216.0,1e-07,3.4028235e+38,"Infinity","NaN"])");
}

TEST(Json, ReplacesBrokenTextWhenItWrites) { EXPECT_EQ(Json("a\xff").Text(), "\"a\uFFFD\""); }

TEST(Json, SaysWhereATextBreaks) {
    // The last case opens one list on its first line, so the 200th bracket of the second line is
    // already 201 deep and is where the mistake is reported. The brackets inside the string, one
    // of them behind an escaped quote, must not count.
    const std::string deep = std::string(201, '[');
    const struct {
        std::string Text;
        const char *Place, *Mistake;
    } cases[] = {
        {"{\n  \"a\": tru }", "line 2, column 11", "invalid literal"},
        {"{\"a\": 1} x", "line 1, column 10", "expected end of input"},
        {"[\"a\xff\"]", "line 1, column 4", "ill-formed UTF-8"},
        {"[1e999]", "line 1, column 6", "number overflow"},
        {"[1, 2", "line 1, column 5", "unexpected end of input"},
        {"", "line 1, column 1", "the text is empty"},
        {"[\"[\\\"[\",\n" + deep, "line 2, column 200", "nested more than 200 deep"},
    };
    for (const auto& [text, place, mistake] : cases) {
        Faults faults;
        // A broken text gives null and exactly one fault, never a part of the value.
        EXPECT_TRUE(Json::Parse(text, "Husk.json", faults).IsNull()) << text;
        ASSERT_EQ(faults.Texts.size(), 1u) << text;
        EXPECT_THAT(faults.Texts[0], StartsWith(std::string("Husk.json: ") + place + ": "));
        EXPECT_THAT(faults.Texts[0], HasSubstr(mistake));
    }
    // Exactly 200 levels are still allowed.
    EXPECT_EQ(Parse(std::string(200, '[') + std::string(200, ']')).Size(), 1u);
}

TEST(Json, KnowsWhereAValueStands) {
    const Json json = Parse(R"({"components": [{"kind": "Light"}, {"Tint": "#fff"}]})");
    EXPECT_EQ(json.Where(), "Husk.json: /");
    // The copy keeps its place although it was reached through several steps. A member that isn't
    // there has no place at all.
    const Json copy = json["components"].At(1)["Tint"];
    EXPECT_EQ(copy.Where(), "Husk.json: /components/1/Tint");
    EXPECT_EQ(json["absent"].Where(), "");
}

TEST(Json, KeepsTheLastOfEqualNamesAndMarksIt) {
    // Tried with 3 and with 43 members in the text, so that finding a name must work alike in
    // short and long objects.
    std::string many = "{";
    for (int i = 0; i < 40; ++i) many += "\"" + std::to_string(i) + "\":0,";
    for (const std::string& text : {std::string("{"), many}) {
        const Json json = Parse(text + R"("a":1,"b":2,"a":3})");
        EXPECT_EQ(json["a"], Json(3));
        EXPECT_TRUE(json["a"].Repeated());
        EXPECT_FALSE(json["b"].Repeated());
        // The repeated "a" takes the last value but stays where it first stood, so "b" is the last
        // member.
        EXPECT_EQ(json.Members().back().Name, "b");
    }
}

TEST(Json, GivesWholeNumbersOnlyWhenTheyAreExact) {
    // 3.0 counts as whole and 3.7 doesn't. 9223372036854775808.0 is 2^63, one more than a signed
    // number can hold, yet exact as an unsigned one. The string "3" isn't converted.
    const Json json = Parse("[3.0, 3.7, 18446744073709551615, -1, 9223372036854775808.0, \"3\", 1e300]");
    std::vector<std::optional<std::int64_t>> whole;
    std::vector<std::optional<std::uint64_t>> positive;
    for (const Json& item : json.Items()) whole.push_back(item.Signed()), positive.push_back(item.Unsigned());
    const auto none = std::nullopt;
    EXPECT_THAT(whole, ElementsAre(3, none, none, -1, none, none, none));
    EXPECT_THAT(positive, ElementsAre(3u, none, ~std::uint64_t{0}, none, std::uint64_t{1} << 63, none, none));
}

TEST(Json, GivesEveryValueAsPlainText) {
    const Json json = Parse(R"([" a ", 12, 0.5, 5.0, true, false, null, {"a":[1]}])");
    std::vector<std::string> texts;
    for (const Json& item : json.Items()) texts.push_back(item.ValueText());
    // Plain text differs from JSON text: strings lose their quotes, 5.0 becomes "5", true becomes
    // "True" and null becomes empty. Only lists and objects stay JSON.
    EXPECT_THAT(texts, ElementsAre(" a ", "12", "0.5", "5", "True", "False", "", R"({"a":[1]})"));
}

TEST(Json, IsBuiltByCode) {
    Json json;
    // A new Json is null and turns into an object with the first Set, or into a list with the
    // first Add.
    json.Set("Name", "Husk");
    json.Set("Levels", Json::Array({1, 2u}));
    // Setting a name again replaces its value in place, so Name stays ahead of Levels.
    json.Set("Name", std::string_view("Imp"));
    Json list;
    list.Add(std::move(json));
    EXPECT_EQ(list.Text(), R"([{"Name":"Imp","Levels":[1,2]}])");
    EXPECT_EQ(list, Parse(list.Text()));
}

}  // namespace
}  // namespace Ashvane::Engine
