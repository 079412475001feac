/*
 * Tests the values of a Curve between its keys, at them and outside them, for the ready-made
 * shapes as well as for keys with tangents. The expected numbers come from the formulas of these
 * shapes.
 */
#include "engine/base/Curve.h"

#include <gtest/gtest.h>

#include <limits>

namespace Ashvane::Engine {

namespace {

TEST(Curve, KeepsTheFirstAndLastValueOutsideItsRange) {
    EXPECT_EQ(Curve()(3), 0);
    const Curve ramp = Curve::Linear(1, 10, 3, 20);
    EXPECT_EQ(ramp(0), 10);
    EXPECT_FLOAT_EQ(ramp(2), 15);
    EXPECT_EQ(ramp(99), 20);
    EXPECT_EQ(Curve::Linear(2, 5, 2, 8)(2), 5) << "no length";
    EXPECT_EQ(Curve::Constant(0, 1, 4)(0.3f), 4);
}

TEST(Curve, EasesWithFlatEnds) {
    const Curve ease = Curve::EaseInOut(0, 0, 2, 10);
    // 0.5 of 2 is t = 0.25, and 3t^2 - 2t^3 gives 0.15625 of the height.
    EXPECT_FLOAT_EQ(ease(0.5f), 10 * (3 * 0.0625f - 2 * 0.015625f));
    EXPECT_FLOAT_EQ(ease(1), 5);
}

TEST(Curve, TangentsAreValuePerSecond) {
    const Curve fall({{0, 0, 0, 8}, {2, 0, -8, 0}});  // the parabola 8t - 4t^2
    EXPECT_FLOAT_EQ(fall(0.5f), 3);
    EXPECT_FLOAT_EQ(fall(1), 4);
}

TEST(Curve, AnInfiniteTangentIsAStep) {
    constexpr float step = std::numeric_limits<float>::infinity();
    // The keys are out of order on purpose, so the curve has to sort them. An infinite tangent on
    // one side of a section is enough to hold its first value until the next key.
    const Curve steps({{2, 7, step, 0}, {0, 1, 0, step}, {1, 3, 0, step}});
    EXPECT_EQ(steps.FirstTime(), 0);
    EXPECT_EQ(steps(0.999f), 1);
    EXPECT_EQ(steps(1), 3);
    EXPECT_EQ(steps(2), 7);
}

}  // namespace

}  // namespace Ashvane::Engine
