/*
 * Exercises reading Json into described C++ types and writing them back. The same types are read
 * under three rules: Content reports whatever doesn't fit, Record tolerates what other programs
 * write, and Merge adds to the values that are already there. Reading collects faults and carries
 * on, so a single pass can report many of them. Later tests cover the limits of numbers and the
 * short forms of the math types.
 */
#include "engine/data/Read.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include <map>

#include "engine/data/OrderedMap.h"
#include "engine/data/Plausible.h"

namespace Ashvane::Engine {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::StartsWith;

// Starboard is a second name for the value 2, so reading accepts both names while the value can't
// tell which one was used.
enum class Side { Left = 1, Right, Starboard = Right };
enum class Wards : std::uint8_t { Fire = 1, Frost = 2, Storm = 4 };

struct Slot {
    std::string Name = "none";
    float Height = 1;
};

// The weight is private; DESCRIBED inside the class goes together with the DESCRIBE below, which
// names that member from outside.
class Body {
    DESCRIBED(Body);
    int m_Weight = 70;

public:
    int Weight() const { return m_Weight; }
};

// A type with a short form: only a name that begins with "$".
struct Variable {
    std::string Name;
    // Cuts off the first character, so "$Enemy" becomes "Enemy". A wrong beginning is reported as
    // a fault and doesn't throw.
    static Variable FromJson(const Json& from, Faults& faults) {
        if (!from.ValueText().starts_with('$')) faults.Add(from, "a variable begins with $");
        return {from.ValueText().substr(1)};
    }
};

struct Husk : Body {
    Side Facing = Side::Left;
    Wards Guards{};
    // The default holds one slot, which lets the tests tell whether a list that is read replaces
    // the present elements or is added to them.
    std::vector<Slot> Slots{{"Tip", 2}};
    std::optional<std::int64_t> Seed;
    std::map<int, std::string> Lines;
    OrderedMap<Side, float> Widths;
    std::unique_ptr<Slot> Extra;
    std::array<bool, 2> Flags{};
    Variable Target;
};

}  // namespace
}  // namespace Ashvane::Engine

DESCRIBE_ENUM(Ashvane::Engine::Side, Left, Right, Starboard);
DESCRIBE_FLAGS(Ashvane::Engine::Wards, Fire, Frost, Storm);
DESCRIBE(Ashvane::Engine::Slot, (), Name, Height);
DESCRIBE(Ashvane::Engine::Body, (), m_Weight);
DESCRIBE(Ashvane::Engine::Husk, (Ashvane::Engine::Body), Facing, Guards, Slots, Seed, Lines, Widths, Extra, Flags,
         Target);

namespace Ashvane::Engine {
namespace {

// Returns the texts of the faults and leaves what was read in into. Faults of parsing and of
// reading end up in the same list.
template <class T> std::vector<std::string> ReadText(std::string_view text, T& into, Fit fit = Fit::Content) {
    Faults faults;
    const Json json = Json::Parse(text, "Husk.json", faults);
    Read(json, into, faults, fit);
    return faults.Texts;
}

TEST(Read, FillsEveryKindOfMember) {
    Husk husk;
    EXPECT_THAT(ReadText(R"({"m_Weight": 90, "Facing": "Starboard", "Guards": ["Fire", "Storm"],
                             "Slots": [{"Height": 0.5}, {"Name": "Foot"}], "Seed": 9007199254740993,
                             "Lines": {"7": "seven", "-1": ""}, "Widths": {"Right": 2, "Left": 1},
                             "Extra": {"Name": "Tail"}, "Flags": [false, true], "Target": "$Enemy"})",
                         husk),
                ElementsAre());
    EXPECT_EQ(husk.Weight(), 90);
    EXPECT_EQ(husk.Facing, Side::Right);
    // Names of flags are combined: Fire is 1 and Storm is 4, which makes 5.
    EXPECT_EQ(int(husk.Guards), 5);
    ASSERT_EQ(husk.Slots.size(), 2u);
    // The list replaced the default one, and a new element starts from the defaults of Slot.
    // Otherwise the name would still be "Tip".
    EXPECT_EQ(husk.Slots[0].Name, "none");
    EXPECT_EQ(husk.Slots[1].Name, "Foot");
    EXPECT_EQ(husk.Target.Name, "Enemy");

    husk.Target = {};
    // An OrderedMap keeps the order of the text, Right before Left, while the std::map below sorts
    // its keys as numbers, so -1 comes first.
    EXPECT_THAT(Write(husk.Widths).Text(), R"({"Right":2.0,"Left":1.0})");
    EXPECT_EQ(Write(husk.Lines).Text(), R"({"-1":"","7":"seven"})");
    EXPECT_EQ(Write(husk.Seed), Json(9007199254740993));
    // Flags are read from names here but written as their number.
    EXPECT_EQ(Write(husk.Guards), Json(5));
}

TEST(Read, FindsEveryFaultOfAuthoredContent) {
    Husk husk;
    // The faults come in the order of the text. Of the two Seeds the last value counts, so "1" is
    // reported as no whole number and 3.7 is never looked at; both faults stand where the first
    // Seed stood. The index or name in each path leads to the exact element, such as /Guards/1 for
    // "Water".
    EXPECT_THAT(
        ReadText(R"({"m_Wieght": 1, "Facing": "Up", "Guards": ["Fire", "Water"], "Slots": [{"height": 1}, 3],
                             "Seed": 3.7, "Lines": {"x": ""}, "Flags": [true], "Seed": "1", "Target": "Enemy"})",
                 husk),
        ElementsAre(StartsWith("Husk.json: /m_Wieght: unknown member, valid: m_Weight, "),
                    "Husk.json: /Facing: \"Up\" is not among the names, valid: Left, Right, Starboard",
                    "Husk.json: /Guards/1: \"Water\" is not among the names, valid: Fire, Frost, Storm",
                    "Husk.json: /Slots/0/height: unknown member, valid: Name, Height",
                    "Husk.json: /Slots/1: 3 is not an object", "Husk.json: /Seed: stands there more than once",
                    "Husk.json: /Seed: \"1\" is not a whole number from -9223372036854775808 to "
                    "9223372036854775807",
                    "Husk.json: /Lines/x: the name isn't a valid key",
                    "Husk.json: /Flags: this list is not a list of 2", "Husk.json: /Target: a variable begins with $"));
    // A value that can't be read leaves the member at its default.
    EXPECT_EQ(husk.Facing, Side::Left);
}

TEST(Read, TakesRecordsOfOthersAsTheyCome) {
    Husk husk;
    // Under Record, names match whatever their case, unknown and repeated members pass, and enums
    // and flags may be numbers: 2 is Right and 3 is Fire with Frost. A null empties the list,
    // which had one slot by default.
    EXPECT_THAT(ReadText(R"({"M_WEIGHT": 1, "unknown": {}, "facing": 2, "guards": 3, "slots": null, "slots": null,
                             "extra": null})",
                         husk, Fit::Record),
                ElementsAre());
    EXPECT_EQ(husk.Weight(), 1);
    EXPECT_EQ(husk.Facing, Side::Right);
    EXPECT_TRUE(husk.Slots.empty());
    // Tolerance ends at the type of a value: a number given as a string is still a fault.
    EXPECT_THAT(ReadText(R"({"m_weight": "1"})", husk, Fit::Record), ElementsAre(HasSubstr("/m_weight: \"1\" is not")));
}

TEST(Read, MergesIntoPresentValues) {
    Husk husk;
    husk.Lines = {{1, "one"}, {2, "two"}};
    husk.Seed = 5;
    // Under Merge a null leaves the present value alone, where Record would empty it. Maps are
    // joined key by key, so 1 stays, 2 is replaced and 3 is new. Lists grow at the end, so "Foot"
    // follows the default "Tip".
    EXPECT_THAT(ReadText(R"({"m_Weight": null, "Seed": null, "Lines": {"2": "zwei", "3": "drei"},
                             "Slots": [{"Name": "Foot"}]})",
                         husk, Fit::Merge),
                ElementsAre());
    EXPECT_EQ(husk.Weight(), 70);
    EXPECT_EQ(husk.Seed, 5);
    EXPECT_THAT(husk.Lines, ElementsAre(testing::Pair(1, "one"), testing::Pair(2, "zwei"), testing::Pair(3, "drei")));
    ASSERT_EQ(husk.Slots.size(), 2u);
    EXPECT_EQ(husk.Slots[1].Name, "Foot");
}

TEST(Read, NeverCutsANumber) {
    // Takes into by value, so each check starts with a fresh object, and only the number of faults
    // is returned.
    const auto faultsOf = [](auto into, std::string_view text) { return ReadText(text, into).size(); };
    EXPECT_EQ(faultsOf(int(), "3.7"), 1u);
    EXPECT_EQ(faultsOf(int(), "3.0"), 0u);
    // 2147483648 is 2^31, one more than the largest int of 32 bits.
    EXPECT_EQ(faultsOf(int(), "2147483648"), 1u);
    EXPECT_EQ(faultsOf(unsigned(), "-1"), 1u);
    EXPECT_EQ(faultsOf(std::uint64_t(), "18446744073709551615"), 0u);
    EXPECT_EQ(faultsOf(std::int64_t(), "18446744073709551615"), 1u);
    // The largest float is about 3.4e38, so this would turn into infinity if it were just
    // converted.
    EXPECT_EQ(faultsOf(float(), "1e39"), 1u);
    EXPECT_EQ(faultsOf(float(), "null"), 1u);
    // 256 doesn't fit into the byte beneath Wards and would be cut to 0. 8 fits, but the flags 1,
    // 2 and 4 only reach up to 7.
    EXPECT_EQ(faultsOf(Wards(), "256"), 1u);
    EXPECT_EQ(faultsOf(Wards(), "8"), 1u);
    // An enum also takes its number as a string; 2 is Right.
    EXPECT_EQ(faultsOf(Side(), "\"2\""), 0u);
}

TEST(Read, FindsNumbersThatCantBe) {
    Slot slot;
    // An empty mistake marks a number that must pass, as infinity does although 2000000 is
    // refused.
    for (const auto& [number, mistake] : {std::pair("-1", "-1 can't be less than 0"),
                                          {"2000000", "is far too large"},
                                          {"1e30", "is far too large"},
                                          {"\"Infinity\"", ""}}) {
        // In a fmt format, doubled braces stand for single ones, so "-1" gives {"Height": -1}.
        const auto faults = ReadText(fmt::format(R"({{"Height": {}}})", number), slot);
        EXPECT_EQ(faults.size(), *mistake != 0 ? 1u : 0u);
        for (const std::string& fault : faults) EXPECT_THAT(fault, HasSubstr(mistake));
    }
    Faults faults;
    // Here the -5 passes, although -1 was refused for Height, so being negative isn't a fault
    // everywhere. The whole number 2^64 - 1 passes as well, and only 1e30 is reported.
    CheckNumbers("Numbers", Json::Parse("[-5, 1e30, 18446744073709551615]", "numbers.json", faults), faults);
    EXPECT_THAT(faults.Texts, ElementsAre("numbers.json: /1: 1e+30 is far too large"));
}

TEST(Write, LeavesOutWhatIsNoneOnlyWhenAsked) {
    struct Cases {
        std::optional<int> Level;
        std::unique_ptr<Slot> Extra;
    };
    std::vector<Slot> slots(1);
    EXPECT_EQ(Write(slots).Text(), R"([{"Name":"none","Height":1.0}])");
    OrderedMap<std::string, std::optional<int>> map;
    map["b"] = 1, map["a"] = {};
    // With false, the empty "a" is kept and written as null. The order is that of insertion, not
    // of the alphabet.
    EXPECT_EQ(Write(map, false).Text(), R"({"b":1,"a":null})");
}

TEST(Values, OfMathsHaveOneFormForReadingAndWriting) {
    // Takes a default value, fills it from the text and returns what it is written as. Comparing
    // that with the same text shows that the written form can be read and is the canonical one.
    const auto roundTrip = []<class T>(T value, std::string_view text) {
        EXPECT_THAT(ReadText(text, value), ElementsAre()) << text;
        return Write(value).Text();
    };
    for (const char* text : {"[1.5,-2.0]"}) EXPECT_EQ(roundTrip(Vector2(), text), text);
    for (const char* text : {"[0.1,0.2,0.3]"}) EXPECT_EQ(roundTrip(Vector3(), text), text);
    for (const char* text : {"[0.0,0.1,0.2,0.3]"}) EXPECT_EQ(roundTrip(Vector4(), text), text);
    // A colour has three forms: six digits, eight digits with the alpha at the end, and a list
    // where a channel such as 4.0 is beyond what two hex digits can express.
    for (const char* text : {"\"#0A80FF\"", "\"#0A80FF7F\"", "[4.0,2.0,0.5,1.0]"})
        EXPECT_EQ(roundTrip(Color(), text), text);
    // A key of a curve has two numbers, or four when it gives its in and out as well, and each
    // form is written as it was read.
    for (const char* text : {"[]", "[[0.0,1.0],[0.5,2.0,3.0,0.0]]"}) EXPECT_EQ(roundTrip(Curve(), text), text);

    Quaternion turned;
    // Three numbers are taken as Euler angles and must give the same rotation as FromEuler.
    EXPECT_THAT(ReadText("[10, 90, 0]", turned), ElementsAre());
    EXPECT_EQ(turned, FromEuler({10, 90, 0}));
}

TEST(Values, OfMathsNameTheFormThatIsExpected) {
    const auto fault = [](auto into, std::string_view text) { return testing::PrintToString(ReadText(text, into)); };
    EXPECT_THAT(fault(Vector3(), "[1, 2]"), HasSubstr("this list is not [x, y, z]"));
    EXPECT_THAT(fault(Vector2(), "[1, \"2\"]"), HasSubstr("is not [x, y]"));
    EXPECT_THAT(fault(Color(), "\"#12345\""), HasSubstr("is not a colour"));
    // The length is right, and a parser of numbers that accepts signs would read each "-1" as a
    // value, so the digits themselves must be checked.
    EXPECT_THAT(fault(Color(), "\"#-1-1-1\""), HasSubstr("is not a colour"));
    EXPECT_THAT(fault(Curve(), "[[0, 1], [1]]"), HasSubstr("/1: this list is not a key [time, value, in, out]"));
}

}  // namespace
}  // namespace Ashvane::Engine
