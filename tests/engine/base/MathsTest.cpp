/*
 * Pins down the conventions of the vector, quaternion and matrix functions: which way turns go,
 * which ranges angles have, and what degenerate input gives. Most expectations are worked out by
 * hand and compared through ExpectNear, which allows for rounding. Zero vectors, opposite
 * directions and flat scales have defined results instead of NaN.
 */
#include "engine/base/Maths.h"

#include <gtest/gtest.h>

#include <limits>
#include <ostream>

namespace Ashvane::Engine {

// GoogleTest finds PrintTo through the namespace of the argument's type, so these two can't move
// into the unnamed namespace below.
void PrintTo(Vector3 v, std::ostream* out) { *out << v.x << ' ' << v.y << ' ' << v.z; }
void PrintTo(Quaternion q, std::ostream* out) { *out << q.x << ' ' << q.y << ' ' << q.z << ' ' << q.w; }

namespace {

constexpr Vector3 Right{1, 0, 0}, Up{0, 1, 0}, Forward{0, 0, 1};

// Compares the distance between the two points, not component by component.
void ExpectNear(Vector3 actual, Vector3 expected, float tolerance = 1e-5f) {
    EXPECT_LT(Distance(actual, expected), tolerance)
        << testing::PrintToString(actual) << " instead of " << testing::PrintToString(expected);
}

TEST(Maths, TurnsTheWayTheWorldDoes) {
    ExpectNear(AngleAxis(30, Up) * Forward, {0.5f, 0, std::sqrt(0.75f)});
    ExpectNear(AngleAxis(90, Up) * Forward, Right);
    ExpectNear(AngleAxis(90, Right) * Forward, -Up);  // a positive pitch looks down
    // The pitch comes first and takes Up to Forward, then the yaw takes Forward to Right.
    ExpectNear(FromEuler({0, 90, 0}) * FromEuler({90, 0, 0}) * Up, Right);
    ExpectNear((AngleAxis(90, Up) * AngleAxis(90, Right)) * Up, Right);  // the right rotation is applied first
    EXPECT_NEAR(Angle(Forward, Right), 90, 1e-4);
    EXPECT_EQ(Angle(Vector3{}, Up), 0);
}

TEST(Maths, LooksAlongForwardWithUpAbove) {
    for (const Vector3 forward : {Forward, -Forward, Right, -Right, Vector3{1, 2, -3}, Vector3{-1, -0.2f, -2}}) {
        const Quaternion turn = LookRotation(forward);
        ExpectNear(turn * Forward, Normalize(forward));
        EXPECT_NEAR((turn * Right).y, 0, 1e-6) << "upright";
        EXPECT_GT((turn * Up).y, 0);
    }
    // Looking along Up leaves the default up direction without meaning, so there must be a
    // fallback. The next line gives another up direction instead.
    ExpectNear(LookRotation(Up) * Forward, Up);
    ExpectNear(LookRotation(Up, Forward) * Up, Forward);
    EXPECT_EQ(LookRotation({}), Quaternion{});
}

TEST(Maths, ReadsEulerAnglesBackFromZeroTo360) {
    for (const Vector3 degrees : {Vector3{10, 20, 30}, {350, 0, 0}, {0, 359, 181}, {80, 300, 5}, {0, 0, 0}}) {
        ExpectNear(ToEuler(FromEuler(degrees)), degrees, 1e-3f);
    }
    // Negative angles come back with 360 added, so -10 reads as 350 and -90 as 270.
    ExpectNear(ToEuler(FromEuler({-10, -90, 0})), {350, 270, 0}, 1e-3f);
    // At a pitch of 90 or 270, yaw and roll turn about the same line and can't be told apart. Roll
    // is then read as 0, and the turns are compared instead of the angles.
    for (const Vector3 pole : {Vector3{90, 40, 10}, {270, 40, 10}, {90, 0, 0}}) {
        const Vector3 read = ToEuler(FromEuler(pole));
        EXPECT_EQ(read.z, 0);
        EXPECT_LT(Angle(FromEuler(read), FromEuler(pole)), 0.05f);
    }
    // Adding 360 to so tiny a negative angle rounds to 360 in a float, which would be outside the
    // range.
    EXPECT_EQ(ToEuler({-1e-9f, -1e-9f, -1e-9f, 1}).x, 0) << "not 360";
}

TEST(Maths, FindsTheShortestTurn) {
    // The pairs include equal and opposite directions, for which a cross product gives no axis.
    for (const Vector3 to : {Right, Forward, -Forward, Vector3{1, 1, 1}, Vector3{-1, 0.01f, 0}}) {
        for (const Vector3 from : {Forward, Right, Up, Vector3{3, -1, 2}})
            ExpectNear(FromTo(from, to) * Normalize(from), Normalize(to));
    }
    EXPECT_EQ(FromTo({}, Up), Quaternion{});
}

TEST(Maths, TurnsTowardsAGoalAndNoFurther) {
    const Quaternion from = AngleAxis(10, Up), to = AngleAxis(100, Up);
    EXPECT_EQ(RotateTowards(from, to, 30), AngleAxis(40, Up));
    // The goal is 90 degrees away, so a step of 91 must end exactly there.
    EXPECT_EQ(RotateTowards(from, to, 91), to);
    EXPECT_EQ(RotateTowards(from, AngleAxis(-80, Up), 45), AngleAxis(-35, Up));
    // Negating all four components gives the same rotation, but a naive interpolation would go 270
    // degrees round.
    const Quaternion negative{-to.x, -to.y, -to.z, -to.w};
    EXPECT_EQ(RotateTowards(from, negative, 30), AngleAxis(40, Up)) << "the shorter way";
    EXPECT_NEAR(Angle(from, negative), 90, 1e-3);
    // The dot product of these two differs from 1 by about 4e-9, which a float can't hold, so an
    // arc cosine of it would give 0.
    EXPECT_NEAR(Angle(from, AngleAxis(10.01f, Up)), 0.01, 1e-4) << "small angles count";
}

TEST(Maths, RoundsAndCompares) {
    EXPECT_EQ(RoundHalfEven(0.5f), 0);
    EXPECT_EQ(RoundHalfEven(1.5f), 2);
    EXPECT_EQ(RoundHalfEven(-2.5f), -2);
    EXPECT_TRUE(Approximately(1e6f, 1e6f + 0.5f));
    EXPECT_FALSE(Approximately(1, 1.00001f));
    EXPECT_FALSE(Approximately(0, 1e-30f));
    EXPECT_FALSE(Approximately(std::numeric_limits<float>::quiet_NaN(), 0));
    ExpectNear(Normalize(Vector3{0, 1e-5f, 0}), {});
    ExpectNear(Normalize(Vector3{0, 2e-5f, 0}), Up);
    // The goal is 5 away, so 2.5 is half the way; the step of 6 below stops at the goal.
    ExpectNear(MoveTowards({1, 0, 0}, {4, 4, 0}, 2.5f), {2.5f, 2, 0});
    ExpectNear(MoveTowards({1, 0, 0}, {4, 4, 0}, 6), {4, 4, 0});
    EXPECT_EQ(MoveTowards(3, -1, 1.5f), 1.5f);
    ExpectNear(ProjectOnPlane({1, 2, 3}, {0, 5, 0}), {1, 0, 3});
}

TEST(Maths, PosesTurnIntoMatricesAndBack) {
    const Matrix4 pose = FromPose({1, 2, 3}, AngleAxis(90, Up), {1, 2, 4});
    // Scaling gives (0, 2, 4), the turn (4, 2, 0) and the move (5, 4, 3). A vector leaves out the
    // move.
    ExpectNear(TransformPoint(pose, {0, 1, 1}), {5, 4, 3});
    ExpectNear(TransformVector(pose, {0, 1, 1}), {4, 2, 0});
    const Matrix4 none = Inverse(pose) * pose;
    for (int row = 0; row < 4; row++)
        for (int column = 0; column < 4; column++) EXPECT_NEAR(none.M[row][column], row == column, 1e-6);
    EXPECT_EQ(Inverse(FromPose({}, {}, {1, 0, 1})).M[3][3], 0) << "a flat thing has no way back";
}

}  // namespace

}  // namespace Ashvane::Engine
