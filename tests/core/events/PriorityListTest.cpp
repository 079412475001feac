/*
 * Checks the order of a priority list, its changes by value, and walks that go on while the list
 * changes. Most results are read as a string of the items from front to back.
 */
#include "core/events/PriorityList.h"

#include <gtest/gtest.h>

#include <string>

#include "engine/base/Error.h"

namespace Ashvane {
namespace {

class PriorityListTest : public testing::Test {
protected:
    std::string Walk() const {
        std::string items;
        // An item reset to 0 keeps its node and shows as a dash.
        for (const auto& node : m_List) items += node.Item == 0 ? '-' : node.Item;
        return items;
    }

    Engine::WorldState m_State;
    PriorityList<char> m_List;
};

TEST_F(PriorityListTest, ItemsStandByPriorityThenByTheirAddition) {
    for (const auto [item, priority] : {std::pair('a', 0), {'b', 0}, {'c', -1}, {'d', 5}, {'e', 0}}) {
        m_List.Enqueue(item, priority);
    }
    EXPECT_EQ(Walk(), "cabed");
    EXPECT_EQ(m_List.Peek(), 'c');
    EXPECT_EQ(m_List.Dequeue(), 'c');
    EXPECT_EQ(Walk(), "abed");
    m_List.Clear();
    // Taking from an empty list gives the default value of the item type and does not throw.
    EXPECT_EQ(m_List.Dequeue(), 0);
    EXPECT_EQ(m_List.Count(), 0);
}

TEST_F(PriorityListTest, ItemsAreReplacedAndRemovedByValueAndPriority) {
    for (const auto [item, priority] : {std::pair('x', 0), {'a', 1}, {'x', 2}, {'b', 3}})
        m_List.Enqueue(item, priority);
    // No x has the priority 1, so nothing is removed; value and priority must both match.
    m_List.Remove('x', 1);
    EXPECT_EQ(Walk(), "xaxb");
    m_List.Remove('x', 2);
    EXPECT_EQ(Walk(), "xab");
    m_List.Enqueue('x', 2);
    m_List.ResetItem('x', 0);
    EXPECT_EQ(Walk(), "-a-b");
    EXPECT_TRUE(m_List.Contains('a') && !m_List.Contains('x'));
    // The value to look for is read from a node that this call overwrites, yet both blanks must be
    // found.
    m_List.ResetItem((*m_List.begin()).Item, 'y');
    EXPECT_EQ(Walk(), "yayb");
    m_List.RemoveAll('y');
    EXPECT_EQ(Walk(), "ab");
}

TEST_F(PriorityListTest, AWalkSeesReplacedAndAddedItemsAndStopsWhenOneIsTakenOut) {
    for (const char item : {'a', 'b'}) m_List.Enqueue(item, 0);
    auto walk = m_List.begin();
    m_List.ResetItem('b', 'c');
    m_List.Enqueue('d', 0);
    EXPECT_EQ((*++walk).Item, 'c');
    EXPECT_EQ((*++walk).Item, 'd');
    m_List.Remove('a');
    // The walk stands on d, but taking out any node, here a, ends it.
    EXPECT_THROW(++walk, Engine::Error);
}

TEST_F(PriorityListTest, ListsOfOneKindShareTheirSpareNodes) {
    for (const char item : {'a', 'b'}) m_List.Enqueue(item, 0);
    const auto* const second = &*++m_List.begin();
    m_List.Clear();
    PriorityList<char> other;
    other.Enqueue('c', 0);
    // The second node of the cleared list serves the new one, so spare nodes belong to the item
    // type and not to a list.
    EXPECT_EQ(&*other.begin(), second);
}

}  // namespace
}  // namespace Ashvane
