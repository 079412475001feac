/*
 * Checks the formulas for rounded boxes, first against a table of cases worked out by hand and
 * then against the general algorithm for convex hulls. A sweep has two steps: DistanceTo gives the
 * distance to the first touch or Never, and ContactAt takes that distance to give the point and
 * the normal. The random tests share a fixture that seeds the draws, and they leave out or loosen
 * cases where rounding alone decides. Each also counts its sweeps that met something, so it can't
 * pass by skipping nearly all of them.
 */
#include <gtest/gtest.h>

#include <numbers>

#include "engine/base/PerWorld.h"
#include "engine/base/Random.h"
#include "engine/physics/Hull.h"

using namespace Ashvane::Engine;

namespace {

// One type covers all the shapes: a box of the size Half, grown by Radius on every side. Without
// Half it is a ball, and with Half along one axis it is a capsule, here with its top at 1 + 0.5 =
// 1.5.
const RoundedBox Box{.Half = {1, 2, 3}}, Ball{.Radius = 2}, Capsule{.Half = {0, 1, 0}, .Radius = 0.5f};

// Works on its own copy, so the shared shapes above stay as they are. The rotation is applied to
// the axes and not to the centre.
RoundedBox Placed(RoundedBox shape, Vector3 center, Quaternion rotation = {}) {
    shape.Center = center;
    for (Vector3& axis : shape.Axes) axis = rotation * axis;
    return shape;
}

// One sweep and its expected result. Where Distance is Never, Point and Normal are left out and
// not compared.
struct Case {
    const char* Name;
    RoundedBox Shape;
    Vector3 Start;
    float Radius;  // radius of the moving sphere; 0 is a ray
    Vector3 Direction;
    float Length, Distance;
    Vector3 Point, Normal;
};

constexpr float Root2 = std::numbers::sqrt2_v<float>;
const Quaternion EighthTurn = AngleAxis(45, {0, 1, 0});

const Case Cases[] = {
    {"a ray meets the side of a box", Box, {-5, 0, 0}, 0, {1, 0, 0}, 10, 4, {-1, 0, 0}, {-1, 0, 0}},
    {"a ray ends right at the side", Box, {-5, 0, 0}, 0, {1, 0, 0}, 4, 4, {-1, 0, 0}, {-1, 0, 0}},
    {"a ray ends before the side", Box, {-5, 0, 0}, 0, {1, 0, 0}, 3.9f, Never},
    {"a ray passes a box", Box, {-5, 2.1f, 0}, 0, {1, 0, 0}, 10, Never},
    {"a ray leads away from a box", Box, {-5, 0, 0}, 0, {-1, 0, 0}, 10, Never},
    {"a ray starts inside a box", Box, {0.5f, 1, 1}, 0, {1, 0, 0}, 10, Never},
    {"a ray starts on a side and goes in", Box, {-1, 0, 0}, 0, {1, 0, 0}, 10, 0, {-1, 0, 0}, {-1, 0, 0}},
    {"a ray starts on a side and goes out", Box, {-1, 0, 0}, 0, {-1, 0, 0}, 10, Never},
    {"an endless ray comes from far away", Box, {0, 5002, 0}, 0, {0, -1, 0}, Never, 5000, {0, 2, 0}, {0, 1, 0}},
    {"a ray meets the edge of a turned box",
     Placed({.Half = {1, 1, 1}}, {4, 1, 0}, EighthTurn),
     {0, 1, 0.5f},
     0,
     {1, 0, 0},
     10,
     4.5f - Root2,
     {4.5f - Root2, 1, 0.5f},
     {-Root2 / 2, 0, Root2 / 2}},

    {"a ray meets a ball", Ball, {0, 0, -5}, 0, {0, 0, 1}, 10, 3, {0, 0, -2}, {0, 0, -1}},
    {"a ray starts inside a ball", Ball, {0, 0, -1}, 0, {0, 0, 1}, 10, Never},
    {"a ray ends inside a ball's box but short of the ball", Ball, {-1.9f, 1.9f, 0}, 0, {1, 0, 0}, 1, Never},
    {"a ray meets the side of a capsule", Capsule, {3, 0.9f, 0}, 0, {-1, 0, 0}, 10, 2.5f, {0.5f, 0.9f, 0}, {1, 0, 0}},
    {"a ray meets the top of a capsule", Capsule, {0, 5, 0}, 0, {0, -1, 0}, 10, 3.5f, {0, 1.5f, 0}, {0, 1, 0}},
    {"a ray passes over a capsule's shoulder", Capsule, {-0.4f, 1.4f, -5}, 0, {0, 0, 1}, 10, Never},

    {"a ball meets the side of a box", Box, {-5, 0, 0}, 1, {1, 0, 0}, 10, 3, {-1, 0, 0}, {-1, 0, 0}},
    {"a ball meets the edge of a box",
     Box,
     {-5, 2 + Root2 / 2, 0},
     1,
     {1, 0, 0},
     10,
     4 - Root2 / 2,
     {-1, 2, 0},
     {-Root2 / 2, Root2 / 2, 0}},
    {"a ball passes the corner of a box inside the box's grown bounds", Box, {-5, 2.8f, 3.8f}, 1, {1, 0, 0}, 10, Never},
    {"a ball meets a ball", Ball, {-5, 0, 0}, 1, {1, 0, 0}, 10, 2, {-2, 0, 0}, {-1, 0, 0}},
    {"a ball meets a capsule", Capsule, {-5, -1, 0}, 0.5f, {1, 0, 0}, 10, 4, {-0.5f, -1, 0}, {-1, 0, 0}},
    {"a ball that touches slides along", Box, {0, 3, 0}, 1, {1, 0, 0}, 10, Never},
};

TEST(Shapes, AreFirstTouchedWhereTheyMustBe) {
    for (const Case& line : Cases) {
        SCOPED_TRACE(line.Name);
        const float distance = DistanceTo(line.Shape, line.Start, line.Radius, line.Direction, line.Length);
        // Never is a fixed value and not a measurement, so it is compared exactly. No contact may
        // be asked for, as there is no place to take it from.
        if (line.Distance == Never) {
            EXPECT_EQ(distance, Never);
            continue;
        }
        EXPECT_NEAR(distance, line.Distance, 1e-5f);
        const Contact contact = ContactAt(line.Shape, line.Start, line.Radius, line.Direction, distance);
        EXPECT_LT(Distance(contact.Point, line.Point), 1e-4f);
        EXPECT_LT(Distance(contact.Normal, line.Normal), 1e-4f);
    }
}

TEST(Shapes, TouchCountsAsContact) {
    // The sphere reaches from 2 back to 1, exactly to the side, and that counts; a thousandth more
    // does not.
    EXPECT_TRUE(Touches(Box, {2, 0, 0}, 1));
    EXPECT_FALSE(Touches(Box, {2.001f, 0, 0}, 1));
    EXPECT_TRUE(Touches(Box, {1, 2, 3}, 0));
    EXPECT_FALSE(Touches(Box, {1.8f, 2.8f, 0}, 1));  // near an edge, but outside the rounding
    // The capsule's top at 1.5 and the sphere's radius of 1 meet at exactly 2.5.
    EXPECT_TRUE(Touches(Capsule, {0, 2.5f, 0}, 1));
    EXPECT_FALSE(Touches(Placed(Capsule, {0, 10, 0}), {0, 2.5f, 0}, 1));
}

// Compares two implementations: the formulas for shapes, and the general algorithm for convex hulls.
class Agreement : public testing::Test {
protected:
    // The members are built before this body runs, so m_Draws is ready to be used. Its fixed seed
    // starts each test with the same sequence, and a failed assertion prints the index of its
    // round.
    Agreement() { Random::Use(m_Draws); }

    static float Size() { return Random::Float(0.05f, 2); }
    static Vector3 Somewhere(float reach) {
        // Values in braces are evaluated from left to right, so the three draws go to x, y and z
        // in a fixed order.
        return {Random::Float(-reach, reach), Random::Float(-reach, reach), Random::Float(-reach, reach)};
    }
    static RoundedBox AnyShape() {
        const int kind = Random::Int(0, 4);
        if (kind == 0) return Placed({.Half = {Size(), Size(), Size()}}, Somewhere(1), Random::Rotation());
        if (kind == 1) return Placed({.Radius = Size()}, Somewhere(1));
        if (kind == 2) return Placed({.Half = {0, Size(), 0}, .Radius = Size()}, Somewhere(1));
        // What remains is the general shape, with sides, a radius and a rotation at once.
        return Placed({.Half = {Size(), Size(), Size()}, .Radius = Size()}, Somewhere(1), Random::Rotation());
    }

private:
    WorldState m_World;
    SeededRandom m_Draws{7};
};

TEST_F(Agreement, OnTouchesAndSweeps) {
    int met = 0;
    for (int i = 0; i < 20000; i++) {
        const RoundedBox shape = AnyShape();
        // Subtracting a part of the start turns the direction back towards the middle, where the
        // shapes are; otherwise most sweeps would lead past them.
        const Vector3 start = Somewhere(6), direction = Normalize(Somewhere(1) - start * 0.2f);
        const float radius = Size();
        const RoundedBox ball{.Center = start, .Radius = radius};

        const Gap gap = GapBetween(HullOf(ball), HullOf(shape));
        // A negative gap is an overlap. Closer to zero than this, rounding may decide differently
        // in the two implementations, so neither answer is held against the other.
        if (std::abs(gap.Distance) > 1e-4f) {
            ASSERT_EQ(Touches(shape, start, radius), gap.Distance < 0) << i;
        }
        // Sweeps are compared just for spheres that start clear of the shape.
        if (gap.Distance < 1e-4f) continue;

        const float distance = DistanceTo(shape, start, radius, direction, 8);
        Contact expected;
        const float byHulls = DistanceTo(HullOf(shape), HullOf(ball), direction, 8, expected);
        if (distance == Never || byHulls == Never) {
            // A slightly larger sphere with a longer way must hit and a slightly smaller one with
            // a shorter way must miss; then the case is a matter of rounding. If both found
            // nothing, the two distances are equal and the assertion holds at once.
            const float nearly = DistanceTo(shape, start, radius + 1e-3f, direction, 8.01f);
            const float hardly = DistanceTo(shape, start, radius - 1e-3f, direction, 7.99f);
            // When only one of them finds a hit, the sphere just touches or just misses.
            ASSERT_TRUE(distance == byHulls || (nearly != Never && hardly == Never)) << i;
            continue;
        }
        met++;
        const Contact contact = ContactAt(shape, start, radius, direction, distance);
        // On a grazing path, a small error across the surface becomes a long one along the path.
        // Head on, 0.002 is allowed; where the normal and the direction give 0.1, it is 0.02.
        ASSERT_NEAR(distance, byHulls, 2e-3f / std::abs(Dot(contact.Normal, direction))) << i;
        // At a flat angle the point of contact slides far for a tiny difference in distance, so
        // points are compared only beyond that.
        if (Dot(contact.Normal, direction) < -0.1f) ASSERT_LT(Distance(contact.Point, expected.Point), 0.02f) << i;
    }
    EXPECT_GT(met, 5000);
}

// Two planes across the normal, as far apart as the gap, have nothing between them: so the gap is neither larger nor
// smaller.
TEST_F(Agreement, OnGapsBetweenBoxesBeforeAndAfterASweep) {
    // Measures along a normal that points from the standing hull to the moving one: the moving
    // hull's lowest point less the standing hull's highest, less both radii. With points at 5 and
    // 2 and radii of 1 and 0.5, that is 1.5.
    const auto between = [](const Hull& moving, const Hull& standing, Vector3 normal) {
        float nearest = Never, furthest = -Never;
        for (int i = 0; i < moving.Count; i++) nearest = std::min(nearest, Dot(moving.Points[i], normal));
        for (int i = 0; i < standing.Count; i++) furthest = std::max(furthest, Dot(standing.Points[i], normal));
        return nearest - furthest - moving.Radius - standing.Radius;
    };
    int met = 0;
    for (int i = 0; i < 20000; i++) {
        // Even rounds take a shape and odd ones a bare triangle, so flat hulls without any volume
        // are covered as well.
        const Hull standing =
            i % 2 == 0 ? HullOf(AnyShape()) : HullOf(Triangle{Somewhere(2), Somewhere(2), Somewhere(2)});
        RoundedBox box{.Half = {Size(), Size(), Size()}};
        box = Placed(box, Somewhere(6), Random::Rotation());
        const Gap gap = GapBetween(HullOf(box), standing);
        // Overlapping or nearly touching pairs are left out, since the checks below need a clear
        // gap to start from.
        if (gap.Distance < 1e-3f) continue;
        ASSERT_NEAR(between(HullOf(box), standing, gap.Normal), gap.Distance, 1e-3f) << i;

        const Vector3 direction = Normalize(Somewhere(1) - box.Center);
        Contact contact;
        const float distance = DistanceTo(standing, HullOf(box), direction, 10, contact);
        if (distance == Never) continue;
        met++;
        // The normal has to face the moving box, so it points against the direction.
        ASSERT_LT(Dot(contact.Normal, direction), 0) << i;
        // Moved by the distance found, the box must just touch: a gap of zero along the normal,
        // neither open nor overlapping.
        ASSERT_NEAR(between(HullOf(Placed(box, box.Center + direction * distance)), standing, contact.Normal), 0, 1e-3f)
            << i;
    }
    EXPECT_GT(met, 10000);
}

}  // namespace
