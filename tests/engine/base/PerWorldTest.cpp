/*
 * Checks the lifetime of objects that PerWorld makes on first use and ties to the current
 * WorldState. The small types below have constructors that need another object, need themselves or
 * fail, and Registry and Pools note their end in a shared list.
 */
#include "engine/base/PerWorld.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "engine/base/Error.h"

namespace Ashvane::Engine {

namespace {

std::vector<std::string> ended;

struct Registry {
    ~Registry() { ended.push_back("registry"); }
    int Count = 0;
};
struct Pools {
    // Asking for Registry here finishes it before Pools, so it is destroyed after Pools.
    Pools() { PerWorld<Registry>().Count++; }
    ~Pools() {
        PerWorld<Registry>().Count--;  // created earlier, so it still exists
        ended.push_back("pools");
    }
};
struct Circular {
    // Would recurse without end if PerWorld didn't notice that the object is still being made.
    Circular() { PerWorld<Circular>(); }
};

struct Picky {
    // Static, so it stays true for the rest of the process once a test has set it.
    static inline bool Ready = false;
    Picky() {
        if (!Ready) throw Error("not yet");
    }
};

TEST(PerWorld, AnObjectThatCouldntBeMadeIsTriedAgain) {
    const WorldState world;
    EXPECT_THROW(PerWorld<Picky>(), Error);
    Picky::Ready = true;
    EXPECT_NO_THROW(PerWorld<Picky>());
}

TEST(PerWorld, WorldsDontKnowOfEachOther) {
    WorldState first;
    PerWorld<Registry>().Count = 3;
    {
        const WorldState second;
        EXPECT_EQ(PerWorld<Registry>().Count, 0);
    }
    EXPECT_EQ(PerWorld<Registry>().Count, 3) << "the one before is current again";
}

TEST(PerWorld, DestroysTheNewestObjectsFirst) {
    // Registries of earlier tests have added to the list as well.
    ended.clear();
    {
        const WorldState world;
        PerWorld<Pools>();
    }
    EXPECT_EQ(ended, (std::vector<std::string>{"pools", "registry"}));
    EXPECT_FALSE(WorldState::Any());
    EXPECT_THROW(PerWorld<Registry>(), Error);
}

TEST(PerWorld, SaysWhenAThingNeedsItselfToBeMade) {
    const WorldState world;
    EXPECT_THROW(PerWorld<Circular>(), Error);
    EXPECT_THROW(PerWorld<Circular>(), Error) << "and again";
}

}  // namespace

}  // namespace Ashvane::Engine
