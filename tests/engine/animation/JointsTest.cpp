/*
 * Checks how joint poses are sampled from a clip, mixed with others and added to. The poses are
 * small and made by hand, so that each expected value can be worked out on paper. The functions
 * change the joints passed to them, which is why the tests fill these with telling values first.
 */
#include "engine/animation/Joints.h"

#include <gtest/gtest.h>

using namespace Ashvane::Engine;

namespace {

// Node 0 moves from x = 1 to 3 between 0.5 and 1 s; node 1 turns by 90 degrees in the first half and to 180 in the
// second.
ModelClip Slide() {
    ModelClip clip;
    clip.Times = {0.5f, 1, 0, 0.5f, 1};
    // The first time of a row and how many it has: node 0 uses the times 0.5 and 1, node 1 uses 0,
    // 0.5 and 1.
    clip.Rows = {{0, 2}, {2, 3}};
    clip.Positions = {{0, 0, 0}};
    clip.Vectors = {{1, 0, 0}, {3, 0, 0}};
    clip.Rotations = {{1, 1, 0}};
    clip.Quaternions = {{}, AngleAxis(90, {0, 1, 0}), AngleAxis(180, {0, 1, 0})};
    return clip;
}

TEST(Joints, MoveStraightFromKeyToKeyAndStandStillBeyondThem) {
    const ModelClip clip = Slide();
    struct Case {
        float Time, X, Yaw;
    };
    // At 0.25 s node 0 is still before its first key and stays at 1, while node 1 is halfway to 90
    // degrees. At 0.75 s both are halfway between two keys: x = 2 and 135 degrees.
    for (const auto& [time, x, yaw] :
         {Case{-1, 1, 0}, {0, 1, 0}, {0.25f, 1, 45}, {0.75f, 2, 135}, {1, 3, 180}, {9, 3, 180}}) {
        std::vector<Pose> joints(3, Pose{{7, 7, 7}, {}, {2, 2, 2}});
        SampleClip(clip, time, joints);
        EXPECT_EQ(joints[0].Position, (Vector3{x, 0, 0})) << time;
        EXPECT_NEAR(Angle({}, joints[1].Rotation), yaw, 0.01f) << time;
        EXPECT_EQ(joints[1].Position, (Vector3{7, 7, 7}));  // values that the clip doesn't animate stay as they are
        EXPECT_EQ(joints[2].Scale, (Vector3{2, 2, 2}));
    }
}

TEST(Joints, MixTheShortWay) {
    const Quaternion turn = AngleAxis(90, {0, 1, 0});
    std::vector<Pose> joints{{{0, 0, 0}, {}, {1, 1, 1}}};
    // All four numbers negated give the same rotation. Mixed as they stand, they would lead the
    // long way round, to 135 degrees instead of 45.
    const std::vector<Pose> other{{{4, 0, 0}, {-turn.x, -turn.y, -turn.z, -turn.w}, {3, 3, 3}}};
    MixJoints(joints, other, 0.5f);
    EXPECT_EQ(joints[0].Position, (Vector3{2, 0, 0}));
    EXPECT_EQ(joints[0].Scale, (Vector3{2, 2, 2}));
    EXPECT_NEAR(Angle({}, joints[0].Rotation), 45, 0.01f);
}

TEST(Joints, AddHowFarOthersHaveLeftTheirRest) {
    const Quaternion aside = AngleAxis(90, {0, 1, 0}), forward = AngleAxis(40, {1, 0, 0});
    std::vector<Pose> joints{{{1, 2, 3}, aside, {1, 1, 1}}};
    const std::vector<Pose> rest{{{0, 1, 0}, AngleAxis(20, {0, 0, 1}), {1, 1, 1}}};
    // Others that are at their rest add nothing, even at full weight.
    AddJoints(joints, rest, rest, 1);
    EXPECT_NEAR(Angle(aside, joints[0].Rotation), 0, 0.01f);

    std::vector<Pose> bent = rest;
    bent[0] = {{0, 1, 4}, forward * rest[0].Rotation, {1, 1, 1}};
    // Half of the way from the rest is added: 2 of the 4 in z, so 3 becomes 5, and 20 of the 40
    // degrees. The rest's own turn about z drops out.
    AddJoints(joints, bent, rest, 0.5f);
    EXPECT_EQ(joints[0].Position, (Vector3{1, 2, 5}));
    EXPECT_NEAR(Angle(AngleAxis(20, {1, 0, 0}) * aside, joints[0].Rotation), 0, 0.01f);
}

}  // namespace
