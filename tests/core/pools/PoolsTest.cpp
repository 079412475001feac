/*
 * Checks that pools lend, take back and reuse objects, lists and arrays, and that a set of numbers
 * answers like the standard one. Reuse is shown by comparing addresses before and after a release.
 * The object pools must also cope with items released twice or destroyed while stored.
 */
#include <gtest/gtest.h>

#include <random>
#include <set>

#include "core/pools/AbstractPool.h"
#include "core/pools/ArrayPool.h"
#include "core/pools/ListPool.h"
#include "core/pools/NumberSet.h"
#include "core/pools/ObjectPool.h"
#include "core/pools/ObjectPoolInstance.h"

namespace Ashvane {
namespace {

struct Shot : Engine::Tracked, IPoolDisposable {
    int Resets = 0;
    void Dispose() override { Resets++; }
};

// Owns its items in Made, while the base class just lends them out. A test can therefore destroy
// an item that the pool still stores.
class ShotPool : public AbstractPool<Shot> {
public:
    std::vector<std::unique_ptr<Shot>> Made;
    std::string Book;

protected:
    Shot& NewItem() override {
        Book += "new ";
        return *Made.emplace_back(std::make_unique<Shot>());
    }
    void OnGet(Shot&) override { Book += "get "; }
    // An item's first release must find the count at 0, which shows that this hook runs before
    // Dispose. On later releases the count is above 0, so the other words appear.
    void OnRelease(Shot& shot) override { Book += shot.Resets == 0 ? "release " : "reset before release "; }
    void OnClear(Shot&) override { Book += "clear "; }
};

class PoolsTest : public testing::Test {
protected:
    Engine::WorldState m_State;
};

TEST_F(PoolsTest, AnItemIsStoredOnceAndComesBackReset) {
    ShotPool pool;
    Shot& first = pool.Get();
    const Engine::Lease<Shot> held = &first;
    pool.Release(&first);
    // Releasing an item twice or releasing null changes nothing; a second entry would lend one
    // object to two users.
    pool.Release(&first);
    pool.Release(nullptr);
    EXPECT_EQ(first.Resets, 1);
    EXPECT_FALSE(held);  // an old reference doesn't reach the next user's object
    EXPECT_EQ(&pool.Get(), &first);
    // The stored item is lent out again, so the pool has to make a new one.
    EXPECT_NE(&pool.Get(), &first);
    pool.Release(&first);
    pool.Clear();
    // There is one clear at the end, for the stored item; the second item is still lent out and is
    // left alone.
    EXPECT_EQ(pool.Book, "new get release get new get reset before release clear ");
}

TEST_F(PoolsTest, DestroyedItemsOfAPoolArePassedOver) {
    ShotPool pool;
    Shot& kept = pool.Get();
    pool.Get();
    pool.Release(&kept);
    pool.Release(pool.Made.back().get());
    // Destroys the item released last, which the pool would otherwise lend next.
    pool.Made.pop_back();
    EXPECT_EQ(&pool.Get(), &kept);
}

TEST_F(PoolsTest, TheSharedPoolOfAClassLendsTheSameObjectsToEverybody) {
    Shot& shot = ObjectPool<Shot>::Get();
    {
        ObjectPoolInstance<Shot> mine;
        mine.Release(&shot);
        mine.Release(&shot);
        // The instance does not lend out the object it was given by release; once the instance has
        // ended, the shared pool does.
        EXPECT_NE(&mine.Get(), &shot);
    }
    EXPECT_EQ(shot.Resets, 1);
    EXPECT_EQ(&ObjectPool<Shot>::Get(), &shot);
    EXPECT_NE(&ObjectPool<Shot>::Get(), &shot);
    ObjectPool<Shot>::Release(&shot);
    const Engine::Ref<Shot> idle = &shot;
    // Destroys the objects that lie idle in the shared pool, which empties the reference.
    ObjectPool<Shot>::Dispose();
    EXPECT_FALSE(idle);
}

TEST_F(PoolsTest, ListsComeBackEmptyWithTheirRoom) {
    std::vector<int> list = ListPool<int>::Get();
    list.assign(100, 7);
    const int* const place = list.data();
    // The list is moved in, so its memory goes to the pool and comes back with the next list.
    ListPool<int>::Release(std::move(list));
    list = ListPool<int>::Get();
    EXPECT_TRUE(list.empty());
    EXPECT_GE(list.capacity(), 100u);
    EXPECT_EQ(list.data(), place);
}

TEST_F(PoolsTest, ArraysOfEachLengthComeBackCleared) {
    std::vector<int> eight = ArrayPool<int>::Get(8);
    eight[3] = 5;
    const int* const place = eight.data();
    ArrayPoolRelease::Release(std::move(eight));
    // Arrays are kept by length, so a request for 16 does not get the released 8.
    EXPECT_EQ(ArrayPool<int>::Get(16).size(), 16u);
    eight = ArrayPool<int>::Get(8);
    EXPECT_EQ(eight.data(), place);
    EXPECT_EQ(eight, std::vector<int>(8));
    EXPECT_TRUE(ArrayPool<int>::Get(0).empty());
}

TEST_F(PoolsTest, NumbersAreFoundHoweverManyCameAndWent) {
    NumberSet numbers;
    std::set<std::uint64_t> expected;
    // The fixed seed gives the same sequence in each run, so a failure can be repeated.
    std::mt19937 draws(1);
    for (int i = 0; i < 20000; i++) {
        // Numbers run from 1 to 300 and never include 0. With 20000 steps over so few, most are
        // added and removed many times.
        const std::uint64_t number = 1 + draws() % 300;
        if (draws() % 2 == 0) {
            EXPECT_EQ(numbers.Add(number), expected.insert(number).second);
        } else {
            EXPECT_EQ(numbers.Remove(number), expected.erase(number) == 1);
        }
        const std::uint64_t other = 1 + draws() % 300;
        // Another number is looked up after each change, so damage to other entries shows at that
        // step and ends the test.
        ASSERT_EQ(numbers.Contains(other), expected.contains(other));
    }
}

}  // namespace
}  // namespace Ashvane
