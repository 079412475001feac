/*
 * Checks two kinds of shadow: GroundShadowMap, a picture of the ground kept from frame to frame
 * for figures that stand still, and BodyShadows, which paints quads for the joints of a body. The
 * fixture fills a FrameData by hand, without a world, and the tests change ids, places and tints
 * in it between calls. Update tells whether the picture had to change.
 */
#include <gmock/gmock.h>

#include "engine/render/BodyShadows.h"
#include "engine/render/GroundShadowMap.h"

using namespace Ashvane::Engine;

namespace {

// A post, 0.2 thick and 2 high, on the left of a floor of 8 x 8; the sun shines down to the right.
class ShadowsTest : public testing::Test {
protected:
    ShadowsTest() {
        // Reach is a centre and half a size, so the floor's top is at -0.5 + 0.5 = 0 and its sides
        // run from -4 to 4.
        Floor.Reach = {{0, -0.5f, 0}, {4, 0.5f, 4}};
        Floor.Meshes.resize(1);
        Post.Reach = {{0, 1, 0}, {0.1f, 1, 0.1f}};
        MeshPart side;
        // Two upright quads that cross in the middle. The sun shines along the first, edge on, so
        // it is the second that throws a shadow with some width.
        side.Positions = {{-0.1f, 0, 0}, {0.1f, 0, 0}, {0.1f, 2, 0}, {-0.1f, 2, 0},
                          {0, 0, -0.1f}, {0, 0, 0.1f}, {0, 2, 0.1f}, {0, 2, -0.1f}};
        side.Indices = {0, 1, 2, 0, 2, 3, 4, 5, 6, 4, 6, 7};
        Post.Meshes = {{"", {side}}};
        Now.Figures = {Stand(1, Floor, {}), Stand(2, Post, {-2, 0, 0})};
        // One to the right for each one down: the post's top, 2 high, falls on x = -2 + 2 = 0, so
        // the shadow lies between x = -2 and 0.
        Now.SceneSun = {{1, -1, 0}, {}};
    }
    static Figure Stand(int id, const Model& model, Vector3 place) {
        Figure figure;
        figure.Id = id;
        // The figure only points at its model, so a test can still change Post after the figure
        // was made.
        figure.Shape = &model;
        figure.World = FromPose(place, {}, {1, 1, 1});
        figure.Surfaces.resize(1);
        return figure;
    }
    // How dark the shadow is at a place on the ground, 0 to 255.
    int Shade(Vector2 place) const {
        // Turns the place into its share of the area and then into a texel, cutting off the
        // fraction. A place on the far edge would give an index one past the end, so ask only for
        // places inside. The darkness is in the lowest byte.
        const Rect area = Ground.Area();
        const auto texel = [&](float part, int size) { return int(part * float(size)); };
        const int column = texel((place.x - area.X) / area.Width, Ground.Picture().Width());
        const int row = texel((place.y - area.Y) / area.Height, Ground.Picture().Height());
        return int(Ground.Picture().Row(row)[std::size_t(column)] & 255);
    }

    Model Floor, Post;
    FrameData Now;
    GroundShadowMap Ground;
};

TEST_F(ShadowsTest, StandingFiguresShadeTheFloorAwayFromTheSun) {
    for (int frame = 0; frame < 4; frame++) Ground.Update(Now);
    // The middle of the shadow; the next three places are beyond its end, beside it, and on the
    // sunny side of the post.
    EXPECT_GT(Shade({-1, 0}), 200);
    EXPECT_EQ(Shade({0.5f, 0}), 0);
    EXPECT_EQ(Shade({-1, 1}), 0);
    EXPECT_EQ(Shade({-3, 0}), 0);
    EXPECT_FALSE(Ground.Update(Now));

    Now.Figures.pop_back();
    EXPECT_TRUE(Ground.Update(Now));
    EXPECT_EQ(Shade({-1, 0}), 0);
}

TEST_F(ShadowsTest, FiguresThatFadeBeforeTheHeroKeepTheirShadow) {
    for (int frame = 0; frame < 4; frame++) Ground.Update(Now);
    Now.Figures[1].Surfaces[0].Tint.a = 0.2f;
    // Fading changes nothing in the picture, neither now nor on the way back, so the shadow
    // doesn't flicker.
    EXPECT_FALSE(Ground.Update(Now));
    EXPECT_GT(Shade({-1, 0}), 200);
    Now.Figures[1].Surfaces[0].Tint.a = 1;
    EXPECT_FALSE(Ground.Update(Now));
}

TEST_F(ShadowsTest, FiguresThatFadeAtTheirFirstSightHaveAShadow) {
    Now.Figures[1].Surfaces[0].Tint.a = 0.2f;
    Ground.Update(Now);
    EXPECT_GT(Shade({-1, 0}), 200);
}

TEST_F(ShadowsTest, ANewRoomHasItsShadowsAtOnce) {
    Ground.Update(Now);
    // New ids make all figures new to the map, so the post's shadow must be at z = 2 after a
    // single update, without the wait for a moved figure.
    for (Figure& figure : Now.Figures) figure.Id += 10;
    Now.Figures[1].World.M[2][3] = 2;
    Ground.Update(Now);
    EXPECT_EQ(Shade({-1, 0}), 0);
    EXPECT_GT(Shade({-1, 2}), 200);
}

TEST_F(ShadowsTest, MovingFiguresCastNoShadowUntilTheyStandStill) {
    for (int frame = 0; frame < 8; frame++) {
        // M[2][3] is the z of the place, which ends at 7 * 0.25 = 1.75. There the shadow appears
        // after the updates in which the post rests.
        Now.Figures[1].World.M[2][3] = float(frame) * 0.25f;
        Ground.Update(Now);
    }
    EXPECT_EQ(Shade({-1, 0}), 0);
    for (int frame = 0; frame < 4; frame++) Ground.Update(Now);
    EXPECT_GT(Shade({-1, 1.75f}), 200);
}

TEST_F(ShadowsTest, BodiesShadeTheGroundJointByJoint) {
    Post.Skins = {{{0}, {Identity4()}}};
    // One entry for each of the 8 corners.
    Post.Meshes[0].Parts[0].Joints.resize(8);
    Figure& body = Now.Figures[1];
    body.Bones = {FromPose({0, 3, 0}, {}, {1, 1, 1})};  // the body is in the air
    BodyShadows shadows;
    DrawList paint;
    shadows.Add(Now, paint);
    ASSERT_EQ(paint.Vertices().size(), 4u);
    Vector3 middle;
    for (const DrawList::Vertex& corner : paint.Vertices()) middle += corner.Position * 0.25f;
    EXPECT_NEAR(middle.x, -2 + 4, 0.01f);  // the centre of the body is 4 above the ground
    EXPECT_NEAR(middle.z, 0, 0.01f);
    const Vector3 side = paint.Vertices()[1].Position - paint.Vertices()[0].Position;
    EXPECT_GT(std::abs(side.x), 2);  // as long as the body is high

    body.Surfaces[0].Lit = false;  // unlit surfaces cast no shadow
    // Without this the four corners from the first call would still be in the list.
    paint.Clear();
    shadows.Add(Now, paint);
    EXPECT_TRUE(paint.Vertices().empty());
}

}  // namespace
