#include "engine/physics/BoundsTree.h"

#include <gtest/gtest.h>

#include <map>
#include <set>

#include "engine/base/PerWorld.h"
#include "engine/base/Random.h"

using namespace Ashvane::Engine;

namespace {

Vector3 Somewhere(float reach) {
    return {Random::Float(-reach, reach), Random::Float(-reach, reach), Random::Float(-reach, reach)};
}

Extent Around(Vector3 center, float half) { return Extent::Of({center, {half, half, half}}); }

TEST(BoundsTree, FindsTheSameItemsAsASearchThroughAll) {
    const WorldState world;
    BoundsTree tree;
    std::map<int, std::pair<int, Extent>> things;  // by item: its leaf and extent
    for (int item = 0; item < 3000; item++) {
        const Extent extent = Around(Somewhere(20), Random::Float(0, 2));
        things[item] = {tree.Add(extent, item), extent};
        if (Random::Int(0, 3) == 0) {
            const auto gone = things.lower_bound(Random::Int(0, item));
            tree.Remove(gone->second.first);
            things.erase(gone);
        }
        if (item % 20 != 0) continue;

        const Extent place = Around(Somewhere(20), 4);
        const Vector3 from = Somewhere(20), direction = Normalize(Somewhere(1));
        const Sweep sweep(from, {0.5f, 0.5f, 0.5f}, direction);
        const float length = 15;
        std::set<int> meeting, along, expectedMeeting, expectedAlong;
        tree.VisitMeeting(place, [&](int found) { meeting.insert(found); });
        tree.VisitAlong(sweep, length, [&](int found) { along.insert(found); });
        for (const auto& [known, thing] : things) {
            if (thing.second.Meets(place)) expectedMeeting.insert(known);
            if (sweep.Meets(thing.second, length)) expectedAlong.insert(known);
        }
        ASSERT_EQ(meeting, expectedMeeting);
        ASSERT_EQ(along, expectedAlong);
    }
}

TEST(BoundsTree, StaysShallowWhenAllStandInOnePlace) {
    BoundsTree tree;
    for (int item = 0; item < 20000; item++) tree.Add(Around({}, 1), item);
    int found = 0;
    tree.VisitMeeting(Around({}, 1), [&](int) { found++; });
    EXPECT_EQ(found, 20000);
}

}  // namespace
