/*
 * Copies an object whose members point to others and checks where the pointers of the copy lead.
 * Copies holds pairs of an original and its copy, which must be added before Copy runs. A pointer
 * to a listed original is turned to its partner, at whatever depth it stands, and other pointers
 * stay as they are.
 */
#include "engine/data/Copy.h"

#include <gmock/gmock.h>

#include <map>

#include "engine/base/Tracked.h"

namespace Ashvane::Engine {
namespace {

// Not derived from Tracked itself, so a Ref<Target> has to be matched with its Bone by way of
// another base class.
class Target {
public:
    virtual ~Target() = default;
};

class Bone : public Tracked, public Target {};

struct Slot {
    std::string Name;
    Ref<Bone> Place;
    std::vector<Slot> Below;
};

class Husk : public Tracked {
public:
    Ref<Target> Aim;
    Lease<Bone> Tip;
    Ref<Bone> Stranger;
    std::vector<Slot> Slots;
    std::map<int, Ref<Bone>> ByNumber;
    std::optional<Slot> Extra;
    std::unique_ptr<Slot> Owned;
    std::vector<int> Levels;
    int Health = 0;  // not described, so not copied
};

}  // namespace
}  // namespace Ashvane::Engine

DESCRIBE(Ashvane::Engine::Slot, (), Name, Place, Below);
DESCRIBE(Ashvane::Engine::Husk, (), Aim, Tip, Stranger, Slots, ByNumber, Extra, Owned, Levels);

namespace Ashvane::Engine {
namespace {

TEST(Copy, PointsIntoTheCopiedTree) {
    Bone hand, foot, handCopy, footCopy, stranger;
    Copies copies;
    copies.Add(foot, footCopy);  // ids out of order
    copies.Add(hand, handCopy);

    Husk husk;
    // The stranger is not among the copies, so the copy must go on pointing to the original
    // stranger.
    husk.Aim = &hand, husk.Tip = &foot, husk.Stranger = &stranger;
    husk.Slots = {{"Hand", &hand, {{"Foot", &foot, {}}}}};
    husk.ByNumber[3] = &hand;
    husk.Extra = Slot{"Extra", &foot, {}};
    husk.Owned = std::make_unique<Slot>(Slot{"Owned", &hand, {}});
    husk.Levels = {1, 2};
    husk.Health = 5;

    Husk copy;
    // Three slots stand here beforehand and one is copied, so the old elements have to go.
    copy.Slots.resize(3);
    copy.Health = 100;
    Copy(husk, copy, copies);
    EXPECT_EQ(copy.Aim.Get(), &handCopy);
    EXPECT_EQ(copy.Tip.Get(), &footCopy);
    EXPECT_EQ(copy.Stranger.Get(), &stranger);
    ASSERT_EQ(copy.Slots.size(), 1u);
    EXPECT_EQ(copy.Slots[0].Place.Get(), &handCopy);
    EXPECT_EQ(copy.Slots[0].Below.at(0).Place.Get(), &footCopy);
    EXPECT_EQ(copy.ByNumber[3].Get(), &handCopy);
    EXPECT_EQ(copy.Extra->Place.Get(), &footCopy);
    EXPECT_EQ(copy.Owned->Place.Get(), &handCopy);
    // Compares the addresses: each husk must own a Slot of its own, or both would delete the same
    // one.
    EXPECT_NE(copy.Owned, husk.Owned);
    EXPECT_EQ(copy.Levels, husk.Levels);
    EXPECT_EQ(copy.Health, 100) << "only described members are copied";
    EXPECT_NE(copy.InstanceId(), husk.InstanceId());
}

}  // namespace
}  // namespace Ashvane::Engine
