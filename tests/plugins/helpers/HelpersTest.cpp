#include <gtest/gtest.h>

#include <map>

#include "plugins/helpers/ObjectPool.h"
#include "plugins/helpers/Sequences.h"
#include "plugins/helpers/Util.h"

namespace Plexor {
namespace {

using Texts = std::vector<std::string>;

TEST(PluginHelpersTest, ListsAndMaps) {
    using namespace IEnumerableExtensions;
    const std::vector<int> numbers{3, 5, 7};
    EXPECT_EQ(IndexOfEx(numbers, 7), 2);
    EXPECT_EQ(IndexOfEx(numbers, 9), -1);
    EXPECT_EQ(IndexOfEx(numbers, [](int number) { return number > 3; }), 1);
    EXPECT_TRUE(CheckContains(numbers, 5));
    EXPECT_EQ(Select(numbers, [](int number) { return number != 5; }), (std::vector{3, 7}));
    EXPECT_EQ(ToHashSet(std::vector{1, 1, 2}).size(), 2u);
    EXPECT_EQ(ToStringEx(Texts{"x", "y"}, "struct"), "struct = {\n\tx,\n\ty,\n}");
    EXPECT_EQ(ArrayExtensions::GetWithDefault(numbers, 3, 1), 1);
    EXPECT_EQ(ArrayExtensions::GetWithDefault(numbers, -1, 1), 1);
    EXPECT_EQ(ArrayExtensions::AppendEnumerable(ArrayExtensions::Append(numbers, 1), numbers).size(), 7u);
    const std::map<std::string, int> map{{"a", 1}};
    EXPECT_EQ(DictionaryExtensions::GetDefault(map, "b", 4), 4);
    EXPECT_EQ(DictionaryExtensions::GetValue(map, "b"), 0);
    std::vector<int> list;
    EXPECT_EQ(ListExtensions::Append(list, numbers), numbers);
}

TEST(PluginHelpersTest, APoolKeepsTheOlderHalf) {
    struct Ticket {
        int Number = 0;
    };
    const Ashvane::Engine::WorldState world;
    ObjectPoolImp<Ticket>& pool = ObjectPool::Get<Ticket>();
    for (int number = 1; number <= 5; ++number) pool.Free(std::make_shared<Ticket>(number));
    pool.Free(std::make_shared<int>(6));  // another type is ignored
    ObjectPool::Shrink();
    for (const int number : {2, 1, 0, 0}) EXPECT_EQ(pool.AllocTyped()->Number, number) << "0 is a new one";
    pool.Free(std::make_shared<Ticket>(1));
    ObjectPool::Shrink();
    EXPECT_EQ(ObjectPool::Get<Ticket>().AllocTyped()->Number, 0);
}

TEST(PluginHelpersTest, TextsAndNumbers) {
    EXPECT_EQ(Util::DecodeStructString("a\x01\x01"
                                       "b"),
              (Texts{"a", "", "b"}));
    EXPECT_EQ(Util::EncodeStructString({"a", "", "b"}),
              "a\x01\x01"
              "b");
    EXPECT_EQ(Util::DecodeEngineMessage("\x02"), (Texts{"", ""}));
    EXPECT_TRUE(Util::DecodeEngineMessage("").empty());
    EXPECT_EQ(Util::Float01MapToInteger(0.5f, 10, 0), 5);
    EXPECT_EQ(Util::Float01MapToInteger(0.01f, 0, 10), 1);
    EXPECT_EQ(Util::Float01MapToInteger(2, 0, 10), 10);
    EXPECT_EQ(Util::RemoveEmojiFromString("a😀é"), "aé");
}

}  // namespace
}  // namespace Plexor
