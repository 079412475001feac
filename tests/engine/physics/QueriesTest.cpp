/*
 * Checks what the queries of Physics answer: which colliders they find, in which order, and how
 * soon they notice a change. The helpers create bodies in the fixture's world and turn the filled
 * part of a result buffer into a list of pointers, so that a test can compare both the bodies and
 * their order. The tests then change transforms, sizes, layers or active states between queries,
 * without a simulation step in between. Distances follow from boxes with sides of 1 and balls with
 * a radius of 0.5, unless a test sets other sizes.
 */
#include <gmock/gmock.h>

#include <array>
#include <limits>

#include "engine/base/PerWorld.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/SphereCollider.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Objects.h"

using namespace Ashvane::Engine;
using testing::ElementsAre;

namespace {

// As a mask, -1 has every bit set, so no layer is left out.
constexpr int All = -1;
constexpr Vector3 Right{1, 0, 0}, Up{0, 1, 0};

class Queries : public testing::Test {
protected:
    // The parent and the position are set before the collider is added, so it is already in its
    // place when it first appears.
    template <class T> static T& AddAt(Vector3 position, SceneObject* parent = nullptr) {
        SceneObject& object = CreateObject("Body");
        if (parent != nullptr) object.GetTransform().SetParent(&parent->GetTransform());
        object.GetTransform().SetPosition(position);
        return object.Add<T>();
    }
    // At most 8 hits fit into the buffer, and the count tells how many entries were filled; the
    // rest must not be read.
    static std::vector<Collider*> Along(Vector3 origin, Vector3 direction, float length = 100, int mask = All) {
        std::array<Hit, 8> hits;
        const int count = Physics::Raycast(origin, direction, length, mask, hits);
        std::vector<Collider*> bodies;
        for (int i = 0; i < count; i++) bodies.push_back(hits[i].Body.Get());
        return bodies;
    }
    static std::vector<Collider*> Around(Vector3 center, float radius, Triggers triggers = Triggers::Find) {
        std::array<Ref<Collider>, 8> found;
        const int count = Physics::OverlapSphere(center, radius, All, found, triggers);
        std::vector<Collider*> bodies;
        for (int i = 0; i < count; i++) bodies.push_back(found[i].Get());
        return bodies;
    }

private:
    WorldState m_World;
};

TEST_F(Queries, AnswerByDistanceThenByAge) {
    Collider& far = AddAt<BoxCollider>({9, 0, 0});
    Collider& older = AddAt<BoxCollider>({5, 0, 0});
    Collider& younger = AddAt<BoxCollider>({5, 0.2f, 0});
    Collider& near = AddAt<BoxCollider>({3, 0, 0});
    // The near sides are at 2.5, 4.5, 4.5 and 8.5. The younger box is 0.2 higher but still covers
    // the ray, so the two tie and the older one comes first. Overlaps have no distance and come
    // purely in the order of creation.
    EXPECT_THAT(Along({}, Right), ElementsAre(&near, &older, &younger, &far));
    EXPECT_THAT(Around({5, 0, 0}, 20), ElementsAre(&far, &older, &younger, &near));

    std::array<Hit, 2> hits;
    ASSERT_EQ(Physics::Raycast({}, Right, 100, All, hits), 2) << "what exceeds the buffer is cut after sorting";
    // The far box was created first, so cutting before sorting could have let it in here.
    EXPECT_EQ(hits[0].Body, &near);
    EXPECT_EQ(hits[1].Body, &older);
    EXPECT_EQ(hits[1].Distance, 4.5f);
    std::array<Ref<Collider>, 2> found;
    ASSERT_EQ(Physics::OverlapSphere({5, 0, 0}, 20, All, found), 2);
    EXPECT_EQ(found[1], &older);
    // An empty buffer is allowed and gives a count of 0, although there are bodies on the ray.
    EXPECT_EQ(Physics::Raycast({}, Right, 100, All, {}), 0);
}

TEST_F(Queries, SeeTheWorldAsItIsAtTheCall) {
    SceneObject& platform = CreateObject("Platform");
    Collider& crate = AddAt<BoxCollider>({5, 0, 0}, &platform);
    EXPECT_THAT(Along({}, Right), ElementsAre(&crate));
    // The collider itself isn't touched from here on: it has to follow its parent, which takes it
    // out of the ray at height 0.
    platform.GetTransform().SetPosition({0, 3, 0});
    EXPECT_THAT(Along({}, Right), ElementsAre());
    EXPECT_THAT(Along({0, 3, 0}, Right), ElementsAre(&crate));
    platform.GetTransform().SetLocalScale({1, 10, 1});
    // The crate's height of 1 becomes 10 around the centre at 3, so it reaches from -2 to 8 and
    // covers height 0 again.
    EXPECT_THAT(Along({}, Right), ElementsAre(&crate)) << "3 high in the middle, and 10 high now";

    platform.SetActive(false);
    EXPECT_THAT(Along({}, Right), ElementsAre());
    platform.SetActive(true);
    EXPECT_THAT(Along({}, Right), ElementsAre(&crate));
    crate.SetEnabled(false);
    EXPECT_THAT(Around({5, 3, 0}, 1), ElementsAre());
    crate.SetEnabled(true);
    Destroy(crate);
    // Destroy leaves the crate to be found for now, while DestroyNow on its parent below takes it
    // out at once.
    EXPECT_THAT(Along({}, Right), ElementsAre(&crate)) << "whole until the end of the frame";
    DestroyNow(platform);
    EXPECT_THAT(Along({}, Right), ElementsAre());
}

// Moves a ball in steps much smaller than itself and probes closely before and behind it, so a
// place that lags by even one step of 0.1 shows.
TEST_F(Queries, FollowEverySmallStep) {
    Collider& ball = AddAt<SphereCollider>({});  // with a radius of half a metre
    for (int step = 1; step <= 20; step++) {
        ball.GetTransform().Translate({0.1f, 0, 0});
        const float at = 0.1f * float(step);
        // Ball and probe reach 0.5 + 0.15 = 0.65 together: 0.6 ahead is a touch, 0.7 behind is
        // none.
        EXPECT_THAT(Around({at + 0.6f, 0, 0}, 0.15f), ElementsAre(&ball));
        EXPECT_THAT(Around({at - 0.7f, 0, 0}, 0.15f), ElementsAre());
        // The ray through the centre hits, and the one 0.55 to the side misses the radius of 0.5,
        // which makes 1 in total.
        EXPECT_EQ(Along({at, 9, 0}, -Up).size() + Along({at - 0.55f, 9, 0}, -Up).size(), 1u);
    }
}

TEST_F(Queries, ReadSizesAnewWhenEnabledOrMovedAndLayersAlways) {
    SetLayers({"Default", "Pillar"});
    auto& ball = AddAt<SphereCollider>({5, 0, 0});
    EXPECT_THAT(Around({}, 4), ElementsAre());
    ball.Radius = 2;
    // The new radius would reach from 5 to 3, well within 4, but it doesn't count until the
    // collider is enabled again.
    EXPECT_THAT(Around({}, 4), ElementsAre());
    ball.SetEnabled(false);
    ball.SetEnabled(true);
    EXPECT_THAT(Around({}, 4), ElementsAre(&ball));

    // A layer, and IsTrigger below, work at the next query without enabling anything again.
    ball.Object().Layer = 1;
    EXPECT_THAT(Along({}, Right, 100, LayerMask(0)), ElementsAre());
    EXPECT_THAT(Along({}, Right, 100, LayerMask(LayerIndex("Pillar"))), ElementsAre(&ball));
    Hit hit;
    EXPECT_TRUE(ball.Raycast({}, Right, 100, hit));
    // The collider's own ray test uses the new radius too: 5 - 2 = 3.
    EXPECT_EQ(hit.Distance, 3);
    ball.IsTrigger = true;
    EXPECT_THAT(Around({}, 4), ElementsAre(&ball));
    EXPECT_THAT(Around({}, 4, Triggers::Ignore), ElementsAre());
}

TEST_F(Queries, ScaleAndTurnBodiesWithTheirObjects) {
    auto& box = AddAt<BoxCollider>({0, 0, 10});
    box.Size = {2, 1, 1};
    box.GetTransform().SetLocalScale({3, 1, -1});
    box.GetTransform().SetRotation(AngleAxis(90, Up));
    EXPECT_EQ(box.WorldBounds().Center, (Vector3{0, 0, 10}));
    // Half sizes of 1, 0.5 and 0.5 become 3, 0.5 and 0.5; the sign of the negative scale is
    // dropped. The quarter turn then swaps x and z.
    EXPECT_EQ(box.WorldBounds().Extents, (Vector3{0.5f, 0.5f, 3}));
    // The box reaches from 7 to 13 in z, so 8 is kept, and x is clamped from 5 to 0.5.
    EXPECT_EQ(box.ClosestOnBounds({5, 0, 8}), (Vector3{0.5f, 0, 8}));

    auto& capsule = AddAt<CapsuleCollider>({0, 0, -10});
    capsule.Center = {0, 1, 0};
    capsule.GetTransform().SetLocalScale({2, 3, 1});
    EXPECT_EQ(capsule.WorldBounds().Center, (Vector3{0, 3, -10}));
    // The largest scale is 3, along y, so the radius of 0.5 becomes 1.5 even though x is scaled by
    // just 2.
    EXPECT_EQ(capsule.WorldBounds().Extents, (Vector3{1.5f, 3, 1.5f})) << "radii grow by the largest axis";
}

TEST_F(Queries, RaysIgnoreTheColliderThatTheyStartInButCastsReportIt) {
    Collider& own = AddAt<CapsuleCollider>({});
    Collider& other = AddAt<BoxCollider>({5, 0, 0});
    EXPECT_THAT(Along({}, Right), ElementsAre(&other));

    std::array<Hit, 4> hits;
    // A shape that overlaps a collider at its start reports it at distance 0, with its own start
    // as the point and a normal straight against the direction, as there is no first touch to take
    // them from.
    const auto expectBoth = [&](int count, float distance) {
        ASSERT_EQ(count, 2);
        EXPECT_EQ(hits[0].Body, &own);
        EXPECT_EQ(hits[0].Distance, 0);
        EXPECT_EQ(hits[0].Point, (Vector3{0.2f, 0, 0}));
        EXPECT_EQ(hits[0].Normal, -Right);
        EXPECT_EQ(hits[1].Body, &other);
        EXPECT_NEAR(hits[1].Distance, distance, 1e-5f);
        EXPECT_EQ(hits[1].Normal, -Right);
    };
    // The other box begins at 4.5: less the start at 0.2 and the reach of 0.3, that leaves 4.
    expectBoth(Physics::SphereCast({0.2f, 0, 0}, 0.3f, Right, 10, All, hits), 4);
    expectBoth(Physics::BoxCast({0.2f, 0, 0}, {0.3f, 0.1f, 0.1f}, {}, Right, 10, All, hits), 4);
    // A sphere without a radius still counts as a cast, so unlike a ray it reports the capsule
    // around its start.
    expectBoth(Physics::SphereCast({0.2f, 0, 0}, 0, Right, 10, All, hits), 4.3f);
}

TEST_F(Queries, FindNothingWithoutASoundQuestion) {
    AddAt<BoxCollider>({2, 0, 0});
    const float none = std::numeric_limits<float>::quiet_NaN();
    std::array<Hit, 4> hits;
    std::array<Ref<Collider>, 4> found;
    // A zero direction or one with a NaN gives no hits, not even for the shapes of size 5 that
    // already overlap the box at their start.
    for (const Vector3 direction : {Vector3{}, Vector3{none, 0, 0}, Vector3{1, none, 0}}) {
        EXPECT_EQ(Physics::Raycast({}, direction, 10, All, hits), 0);
        EXPECT_EQ(Physics::SphereCast({}, 5, direction, 10, All, hits), 0);
        EXPECT_EQ(Physics::BoxCast({}, {5, 5, 5}, {}, direction, 10, All, hits), 0);
    }
    EXPECT_EQ(Physics::Raycast({}, Right, none, All, hits), 0);
    EXPECT_EQ(Physics::Raycast({none, 0, 0}, Right, 10, All, hits), 0);
    EXPECT_EQ(Physics::OverlapSphere({none, 0, 0}, 10, All, found), 0);
    // Infinity is a sound length, unlike NaN: it means a ray without an end.
    EXPECT_EQ(Physics::Raycast({}, Right, std::numeric_limits<float>::infinity(), All, hits), 1);
}

TEST_F(Queries, StillSeeTheRestWhenOneBodyIsNowhere) {
    Collider& crate = AddAt<BoxCollider>({5, 0, 0});
    // Every comparison with NaN is false, so one such body could upset a sorted structure or
    // merged bounds; the others must still be found, and this one too once it has a real place.
    Collider& lost = AddAt<BoxCollider>({std::numeric_limits<float>::quiet_NaN(), 0, 0});
    EXPECT_THAT(Along({}, Right), ElementsAre(&crate));
    lost.GetTransform().SetPosition({3, 0, 0});
    EXPECT_THAT(Along({}, Right), ElementsAre(&lost, &crate));
}

TEST_F(Queries, OverlapTurnedBoxes) {
    Collider& ball = AddAt<SphereCollider>({2, 0, 0});
    Collider& pillar = AddAt<BoxCollider>({0, 0, 2});
    std::array<Ref<Collider>, 4> found;
    EXPECT_EQ(Physics::OverlapBox({}, {1.4f, 1, 1.4f}, {}, All, found), 0);
    // Both bodies begin 1.5 from the middle. Sides at 1.4 fall short of that, but the corners are
    // 1.4 * sqrt(2) = 1.98 away, and the turn points them along the axes.
    ASSERT_EQ(Physics::OverlapBox({}, {1.4f, 1, 1.4f}, AngleAxis(45, Up), All, found), 2);
    EXPECT_EQ(found[0], &ball);
    EXPECT_EQ(found[1], &pillar);
}

}  // namespace
