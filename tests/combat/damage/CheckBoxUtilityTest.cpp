/*
 * Checks the overlap of a body, given as a circle on a plane, with circles, rectangles and sectors
 * of rings. Headings are in degrees, with 0 along +y and 90 along +x. The shapes are plain values
 * and the checks are static, so no world is needed. Tables hold bodies just inside and just
 * outside a border, which pins down both its place and its shape.
 */
#include "combat/damage/CheckBoxUtility.h"

#include <gtest/gtest.h>

namespace Ashvane {
namespace {

using Check = CheckBoxUtility;

// The radii add up to 3, so a distance of exactly 3 is no overlap while 2.999 is.
TEST(CheckBoxUtilityTest, CirclesThatOnlyTouchDontOverlap) {
    EXPECT_FALSE(Check::CheckCircleAndCircle({{0, 0}, 1}, {{3, 0}, 2}));
    EXPECT_TRUE(Check::CheckCircleAndCircle({{0, 0}, 1}, {{2.999f, 0}, 2}));
}

TEST(CheckBoxUtilityTest, ASquareReachesHalfItsSizeAndTheBody) {
    // A size of {2, 6} reaches 1 to each side and 3 to each end. With a body radius of 0.5, a body
    // at x = 1.4 overlaps (gap 0.4) and one at 1.6 doesn't. At the corner the gap is diagonal:
    // 0.42 for (1.3, 3.3), but 0.57 for (1.4, 3.4).
    const Check::Square ahead{{0, 0}, 0, {2, 6}}, right{{0, 0}, 90, {2, 6}}, slanted{{10, 10}, 45, {2, 6}};
    const struct {
        Check::Square Square;
        Engine::Vector2 Body;
        bool Inside;
    } cases[] = {
        {ahead, {1.4f, 0}, true},    {ahead, {1.6f, 0}, false},     // beside
        {ahead, {0, 3.4f}, true},    {ahead, {0, -3.6f}, false},    // at the ends
        {ahead, {1.3f, 3.3f}, true}, {ahead, {1.4f, 3.4f}, false},  // at a corner
        {right, {3.4f, 0}, true},    {right, {0, 3.4f}, false},     // the length lies along the heading
        {slanted, {12, 12}, true},   {slanted, {8, 12}, false},
    };
    for (const auto& [square, body, inside] : cases) {
        EXPECT_EQ(Check::CheckSquareAndCircle(square, {body, 0.5f}), inside) << body.x << ", " << body.y;
    }
}

TEST(CheckBoxUtilityTest, ASectorIsAPartOfARing) {
    // The fields are the centre, the two headings, and the inner and outer radius. `turned` covers
    // the same headings as `front`, a full turn later, and `most` leaves out just the 20 degrees
    // around straight ahead.
    const Check::Sector front{{0, 0}, -45, 45, 2, 5}, most{{0, 0}, 10, 350, 0, 5}, turned{{0, 0}, 315, 405, 2, 5};
    const struct {
        Check::Sector Sector;
        Check::Circle Body;
        bool Inside;
    } cases[] = {
        {front, {{0, 5.4f}, 0.5f}, true},   {front, {{0, 5.6f}, 0.5f}, false},  {front, {{0, 1.6f}, 0.5f}, true},
        {front, {{0, 1.4f}, 0.5f}, false},  {front, {{-3.5f, 0}, 0.5f}, false}, {front, {{-3.5f, 3}, 1}, true},
        {front, {{0, 0}, 2}, true},         {front, {{0, 0}, 1.9f}, false},    // around its centre
        {front, {{0, 3}, 0}, true},         {front, {{3, -0.1f}, 0}, false},   // a point
        {front, {{0, -2.5f}, 2.4f}, false},                                    // large, and behind
        {turned, {{0, 3}, 0.5f}, true},     {turned, {{0, -3}, 0.5f}, false},  // headings beyond a full turn
        {most, {{0, -3}, 0.1f}, true},      {most, {{0, 3}, 0.1f}, false},     // a sector of more than 180 degrees
    };
    for (const auto& [sector, body, inside] : cases) {
        EXPECT_EQ(Check::CheckSectorAndCircle(sector, body), inside)
            << sector.minAxiesAngle << ": " << body.Position.x << ", " << body.Position.y;
    }
}

TEST(CheckBoxUtilityTest, HeadingsAFullTurnApartCoverTheRingWhateverTheirRounding) {
    for (int yaw = 0; yaw < 360; yaw++) {
        // The extra 0.1 has no exact float value, so the two headings may end up slightly more or
        // less than 360 degrees apart. Equal headings must count as a whole ring, too.
        const float facing = float(yaw) + 0.1f;
        for (const float angle : {0.0f, 360.0f}) {
            const Check::Sector ring{{0, 0}, facing - angle / 2, facing + angle / 2, 1, 4};
            EXPECT_TRUE(Check::CheckSectorAndCircle(ring, {{0, 3}, 0.1f})) << facing;
            EXPECT_TRUE(Check::CheckSectorAndCircle(ring, {{-3, 0}, 0.1f})) << facing;
        }
    }
}

}  // namespace
}  // namespace Ashvane
