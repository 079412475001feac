/*
 * Pins down the results of the kit's small helpers for texts, numbers, weighted draws,
 * collections, scene objects and masked words, mostly at their edges. Many of them answer bad
 * input with a neutral value such as 0 or the unchanged text, while others throw, and the tests
 * fix which does which. Random draws are set through the world to make them repeatable, and the
 * scene tests share one small tree of objects.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <limits>
#include <map>

#include "KitWorld.h"
#include "engine/base/Text.h"
#include "engine/net/RecordingTransport.h"
#include "kit/runtime/helpers/Collections.h"
#include "kit/runtime/helpers/MaskWord.h"
#include "kit/runtime/helpers/RandomUtils.h"
#include "kit/runtime/helpers/SceneHelpers.h"
#include "kit/runtime/helpers/StorageUtils.h"
#include "kit/runtime/helpers/StringExtension.h"
#include "kit/runtime/helpers/TextUtils.h"

namespace Halvexkit {

namespace {

using testing::ElementsAre;
using testing::Pair;

TEST(Texts, Numbers) {
    using namespace Utils;
    EXPECT_EQ(FormatNumber(std::int64_t(1234567)), "1,234,567");
    EXPECT_EQ(FormatMoney(1234.5f), "$1,234.50");
    // Units are steps of 1024. 50 bytes are about 0.05K but show as 0.1K, so a small file doesn't
    // look empty, while zero and negative sizes give 0K.
    for (const auto& [bytes, text] : std::map<float, const char*>{
             {-1, "0K"}, {0, "0K"}, {50, "0.1K"}, {2048, "2.0K"}, {1048576, "1.0M"}, {1572864, "1.5M"}}) {
        EXPECT_EQ(FormatSize(bytes), text);
    }
    EXPECT_EQ(GetLevelDisplay(1203), "3");
}

TEST(Texts, JsonAndDigest) {
    EXPECT_EQ(Utils::ConvertJsonString("{\"a\":[1]}"), "{\n    \"a\": [\n        1\n    ]\n}");
    EXPECT_EQ(Utils::ConvertJsonString("no json"), "no json");
    EXPECT_EQ(Utils::GetMD5Hash("abc"), "900150983CD24FB0D6963F7D28E17F72");
    // Characters outside ASCII are hashed as question marks, one for each UTF-16 unit: ä is one
    // and the cat is two, hence three. Different names can therefore share a digest.
    EXPECT_EQ(Utils::GetMD5Hash("ä🐈"), Utils::GetMD5Hash("???"));
}

TEST(Texts, NamesLoseCharactersThatTheyMayNotHave) {
    // The tab, the zero-width space and the emoji go, while the plain space and the accented
    // letter stay.
    EXPECT_EQ(Utils::Validate("a\tb\u200Bc 🐈é"), "abc é");
    EXPECT_EQ(Utils::RemoveEmoji("Abba", "b"), "Aa");
    EXPECT_EQ(Utils::RemoveEmoji("ABba", "b"), "ABa") << "letters in their own case";
    // Stricter than Validate: spaces and punctuation go too, leaving letters and digits.
    EXPECT_EQ(Utils::ValidateEx("Tom & 9 🐈!"), "Tom9");
}

TEST(PlayerId, IsShownInAnotherFormAndReadBack) {
    const KitWorld world;
    // Zero and the largest 64-bit number have to survive the round trip as well.
    for (const std::uint64_t id : {std::uint64_t(0), std::uint64_t(51015), std::numeric_limits<std::uint64_t>::max()}) {
        EXPECT_EQ(Utils::StringToPlayerId(Utils::PlayerIdToString(id)), id);
    }
    // c747 is 51015 in plain hexadecimal, so the shown form must be something else.
    EXPECT_NE(Utils::PlayerIdToString(51015), "c747");
    // Nothing, foreign letters, a trailing space and too many digits are all refused with an error
    // instead of being read in part.
    for (const char* broken : {"", "xyz", "12 ", "11111111111111111"}) {
        EXPECT_THROW(Utils::StringToPlayerId(broken), Engine::Error) << broken;
    }
}

TEST(Links, BringNamesAndValues) {
    const KitWorld world;
    // Pairs start after the question mark. A name without a value gets an empty one, and so does a
    // part with two equals signs, whose value isn't guessed.
    EXPECT_THAT(Utils::ParseQueryString("app://open?route=shop&flag&a=b=c"),
                ElementsAre(Pair("route", "shop"), Pair("flag", ""), Pair("a", "")));
    // Without a question mark the whole text is read as the query.
    EXPECT_THAT(Utils::ParseQueryString("route=hub"), ElementsAre(Pair("route", "hub")));
    EXPECT_FALSE(world.Logged("shop") || world.Logged("flag"));
}

TEST(Texts, LoadedFromTheNet) {
    const KitWorld world;
    Engine::RecordingTransport servers;
    Engine::HttpTransport::Use(servers);
    servers.Answer = [](const Engine::HttpRequest& request) {
        return Engine::HttpReply{request.Url.ends_with("a") ? 200 : 404, "text", {}};
    };
    EXPECT_EQ(Utils::WWWLoadText("https://example.com/a"), "text");
    EXPECT_EQ(Utils::WWWLoadText("https://example.com/b"), std::nullopt);
    servers.Answer = nullptr;
    EXPECT_EQ(Utils::WWWLoadText("https://example.com/a"), std::nullopt);
    // The caller waits for the text, so the request must carry a time limit.
    EXPECT_LT(servers.Sent.back().TotalSeconds, 60);
}

TEST(Disk, IsFull) {
    EXPECT_FALSE(Utils::IsDiskFull({}));
    EXPECT_FALSE(Utils::IsDiskFull({false, true, 5, ""}));
    // The cast is needed because the constant is too large for a positive int, and braces don't
    // allow narrowing.
    EXPECT_TRUE(Utils::IsDiskFull({false, true, int(0x80070027), ""}));
    EXPECT_TRUE(Utils::IsDiskFull({false, true, int(0x80070070), ""}));
}

TEST(Numbers, AsPeopleWriteThem) {
    using namespace StringExtension;
    // Thousands separators, outer spaces, a sign on either side and a fraction of zeros are
    // accepted.
    EXPECT_EQ(ToInt("12,345"), 12345);
    EXPECT_EQ(ToInt(" -7 "), -7);
    EXPECT_EQ(ToInt("7-"), -7);
    EXPECT_EQ(ToInt("12.00"), 12);
    // Whatever isn't a whole number in range gives 0 instead of an error, so the result alone
    // doesn't tell a bad text from a real zero.
    for (const char* none : {"", " ", "letters", "12.5", "1 2", "--1", "99999999999", "1e3", "(5)", ",5", "."}) {
        EXPECT_EQ(ToInt(none), 0) << none;
    }
    EXPECT_EQ(ToByte("255"), 255);
    EXPECT_EQ(ToByte("256"), 0);
    // Unlike ToInt, ToByte takes no separators.
    EXPECT_EQ(ToByte("2,5"), 0);
    EXPECT_EQ(ToUInt("-1"), 0u);
    EXPECT_EQ(ToULong("18446744073709551615"), std::numeric_limits<std::uint64_t>::max());
    EXPECT_EQ(ToFloat("+1.5e3"), 1500);
    EXPECT_EQ(ToFloat("1,5"), 0);
    EXPECT_EQ(ToDouble("(1,234.5)"), -1234.5);
    // A value too large for a double gives 0, not infinity.
    EXPECT_EQ(ToDouble("1e999"), 0);
    EXPECT_TRUE(ToBool(" True ") && !ToBool("1"));
    // Just the lower-case word counts as empty.
    EXPECT_TRUE(IsEmptyString("none") && IsEmptyString("") && !IsEmptyString("None"));
}

TEST(Numbers, ColoursInHexadecimal) {
    const Engine::Color color = StringExtension::HexToColor("FF8000");
    // The middle pair 80 is 128 of 255. Six digits carry no alpha, which is then 1; in the
    // eight-digit text below, the last pair 33 gives 51 of 255.
    EXPECT_EQ(color.g, 128 / 255.0f);
    EXPECT_EQ(color.a, 1);
    EXPECT_EQ(StringExtension::HexToColor("ff800033").a, 51 / 255.0f);
    // Just six or eight hexadecimal digits are accepted, without a leading #.
    for (const char* broken : {"", "FF80", "FF80zz", "#FF8000", "FF80001", "FF8000334"}) {
        EXPECT_THROW(StringExtension::HexToColor(broken), Engine::Error) << broken;
    }
}

TEST(Draws, FollowTheWeights) {
    KitWorld world;
    EXPECT_EQ(Utils::RandomByWeight(std::vector<int>{0, 0, 5}), 2);
    EXPECT_EQ(Utils::RandomByWeight(std::vector<int>{0, 0}), 0);
    // The weights add up to 4, so 7 owns the first quarter of the draws and 9 the rest: 0.1 gives
    // 7, while 0.3 and 0.9 give 9. With weight 0, 8 can't be drawn here.
    const std::map<int, int> weights{{7, 1}, {8, 0}, {9, 3}}, none{{7, 0}, {8, 0}};
    for (const auto& [draw, id] : {std::pair(0.1, 7), std::pair(0.3, 9), std::pair(0.9, 9)}) {
        world.Draws({draw});
        EXPECT_EQ(Utils::RandomByWeight(weights), id) << draw;
    }
    constexpr int most = std::numeric_limits<int>::max();
    world.Draws({0.9});
    // The sum of these weights doesn't fit an int. If it overflowed, 0.9 wouldn't land in the last
    // third.
    EXPECT_EQ(Utils::RandomByWeight(std::vector<int>{most, most, most}), 2);
    // If all weights are zero, a map gives its last key, whereas a list gives its first index, 0.
    EXPECT_EQ(Utils::RandomByWeight(none), 8);
    EXPECT_EQ(Utils::RandomByWeight(std::map<int, int>()), 0);
    // Both bounds belong to the list, and reversed bounds give an empty one.
    EXPECT_THAT(Utils::GetRandomList(3, 6), testing::UnorderedElementsAre(3, 4, 5, 6));
    EXPECT_THAT(Utils::GetRandomList(3, 2), ElementsAre());
}

TEST(Lists, AsQueuesStacksAndMaps) {
    std::vector<int> list;
    // Enqueue and Push both append. Pop takes from the back and Dequeue from the front, so 3 and 1
    // leave and 2 remains.
    ListExtension::Enqueue(list, 1), ListExtension::Push(list, 2), ListExtension::Push(list, 3);
    EXPECT_EQ(Utils::ArrayToString(list), "1,2,3");
    EXPECT_EQ(ListExtension::Pop(list), 3);
    EXPECT_EQ(ListExtension::Dequeue(list), 1);
    EXPECT_EQ(Utils::ArrayFindIndex(list, [](int item) { return item == 1; }), -1);
    EXPECT_EQ(*Utils::ArrayFind(list, [](int item) { return item == 2; }), 2);
    list.clear();
    // Taking from an empty list throws instead of giving a default.
    EXPECT_THROW(ListExtension::Dequeue(list), Engine::Error);
    EXPECT_THROW(ListExtension::StackPeek(list), Engine::Error);

    std::map<std::string, int> map{{"a", 1}, {"b", 2}, {"c", 1}};
    // If several keys have the value, the last in key order is found, and RemoveByValue removes
    // just that one: c goes and a stays.
    EXPECT_EQ(DictionaryExtensions::FindKeyByValue(map, 1), "c");
    EXPECT_TRUE(DictionaryExtensions::RemoveByValue(map, 1));
    EXPECT_THAT(map, ElementsAre(Pair("a", 1), Pair("b", 2)));
    EXPECT_FALSE(DictionaryExtensions::RemoveByValue(map, 5));
}

class SceneHelpers : public testing::Test {
protected:
    Engine::SceneObject& Below(Engine::SceneObject& parent, const std::string& name) {
        Engine::SceneObject& child = Engine::CreateObject(name);
        child.GetTransform().SetParent(&parent.GetTransform());
        return child;
    }

    KitWorld World;
    // Builds Root with Arm and Second below it and Deep below Arm. Root, Deep and Second share a
    // name, which shows whether a search takes its own start for a match. World stands first
    // because these objects are made in it.
    Engine::SceneObject& Root = Engine::CreateObject("Tip");
    Engine::SceneObject& Arm = Below(Root, "Arm");
    Engine::SceneObject& Deep = Below(Arm, "Tip");
    Engine::SceneObject& Second = Below(Root, "Tip");
};

TEST_F(SceneHelpers, FindObjectsAndComponentsBelow) {
    // The search goes depth first and skips the start, so Deep below Arm is found before Second,
    // though Second is nearer to Root.
    EXPECT_EQ(SceneObjectVisitor::FindChild(&Root, "Tip"), &Deep);
    EXPECT_EQ(SceneObjectVisitor::FindChild(nullptr, "Tip"), nullptr);
    std::vector<Engine::SceneObject*> tips;
    BehaviourVisitor::FindChildren(&Root.GetTransform(), "Tip", tips);
    EXPECT_THAT(tips, ElementsAre(&Deep, &Second));
    EXPECT_EQ(SceneObjectVisitor::FindComponentInChildren<Engine::Transform>(&Root), &Arm.GetTransform());

    // Counts direct children, here Arm and Second, but not Deep.
    EXPECT_EQ(TransformExtension::GetActiveChildCount(&Root.GetTransform()), 2);
    Arm.SetActive(false);
    EXPECT_EQ(TransformExtension::GetActiveChildCount(&Root.GetTransform()), 1);
    SceneObjectVisitor::RemoveAllChildren(&Root);
    World.Frame();
    EXPECT_EQ(Root.GetTransform().ChildCount(), 0);
}

TEST_F(SceneHelpers, MoveObjects) {
    Root.GetTransform().SetPosition({1, 2, 3});
    Second.GetTransform().SetPosition({5, 5, 5});
    // With false the object keeps its place in the world, and with true it moves onto its new
    // parent. A vector is an offset from the parent: (1, 2, 3) and (0, 1, 0) give (1, 3, 3).
    SceneObjectHierarchy::ChangeParent(&Second, &Arm, false);
    EXPECT_EQ(Second.GetTransform().Position(), (Engine::Vector3{5, 5, 5}));
    SceneObjectHierarchy::ChangeParent(&Second, &Root, Engine::Vector3{0, 1, 0});
    EXPECT_EQ(Second.GetTransform().Position(), (Engine::Vector3{1, 3, 3}));
    SceneObjectHierarchy::ChangeParent(&Second, &Arm, true);
    EXPECT_EQ(Second.GetTransform().LocalPosition(), Engine::Vector3());

    // The yaw snaps to the nearest quarter turn: 44 falls back to 0 and 46 goes on to 90, while
    // 316 is closer to the full turn and becomes 0.
    for (const auto& [yaw, turned] : std::map<float, float>{{44, 0}, {46, 90}, {181, 180}, {300, 270}, {316, 0}}) {
        Root.GetTransform().SetLocalRotation(Engine::FromEuler({0, yaw, 0}));
        Utils::AmendBuildingRotation(Root.GetTransform());
        EXPECT_EQ(Root.GetTransform().LocalRotation(), Engine::FromEuler({0, turned, 0})) << yaw;
    }
}

TEST(Words, ListedOnesAreMasked) {
    const KitWorld world;
    EXPECT_TRUE(MaskWord::Check("a bad day"));
    EXPECT_EQ(MaskWord::Format("a bad day"), "a bad day");
    // Words match regardless of case, also outside ASCII, as the last one shows.
    MaskWord::SetWords({"Bad", "ab", "abc", "Ähre"});
    EXPECT_FALSE(MaskWord::Check("a BAD day"));
    EXPECT_TRUE(MaskWord::Check("ba"));
    EXPECT_EQ(MaskWord::Format("a BAD day"), "a *** day");
    // The longest word that fits wins: abc is masked in abcd, not just ab. Masks have one sign per
    // character.
    EXPECT_EQ(MaskWord::Format("abcd ab ba"), "***d ** ba");
    EXPECT_EQ(MaskWord::Format("die ähre", "#"), "die ####");
    MaskWord::SetWord("🐈");
    EXPECT_EQ(MaskWord::Format("🐈!"), "**!") << "counted in 16-bit units";
}

}  // namespace

}  // namespace Halvexkit
