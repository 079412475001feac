/*
 * Checks where rectangles lie, given their anchors, pivot, position and size, and how they follow
 * their parent and the canvas. No frame is run in between: a changed field has its effect as soon
 * as Area or Position is asked. ExpectArea turns both into a rectangle around the centre of the
 * screen, which the tests compare with numbers worked out by hand.
 */
#include "Screenful.h"
#include "engine/input/InputState.h"

using namespace Ashvane::Engine;

namespace {

using RectTransformTest = ScreenTest;

// By the lower left corner, relative to the centre of the screen.
void ExpectArea(const RectTransform& place, Rect expected) {
    // Area is relative to the pivot, so the position has to be added. With a pivot of (0, 1) its X
    // is 0 and its Y is minus the height.
    const Rect area = place.Area();
    EXPECT_NEAR(place.Position().x + area.X, expected.X, 1e-3f);
    EXPECT_NEAR(place.Position().y + area.Y, expected.Y, 1e-3f);
    EXPECT_NEAR(area.Width, expected.Width, 1e-3f);
    EXPECT_NEAR(area.Height, expected.Height, 1e-3f);
}

TEST_F(RectTransformTest, IsAnchoredToItsParentsRectangle) {
    RectTransform& above = Put("Above", {100, 50}, {400, 200});  // from (-100, -50) to (300, 150)
    struct Case {
        Vector2 AnchorMin, AnchorMax, Pivot, Position, Size;
        Rect Expected;
    };
    // Size is added to the span between the anchors, and Position leads from the anchors to the
    // pivot. In the second case the width is 400 - 20 = 380. In the fourth the upper right corner
    // lies at (300 - 10, 150 - 10), so the lower left is (230, 110).
    for (const Case& c : {
             Case{{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}, {0, 0}, {100, 40}, {50, 30, 100, 40}},
             Case{{0, 0}, {1, 1}, {0.5f, 0.5f}, {0, 0}, {-20, -10}, {-90, -45, 380, 190}},
             Case{{0, 0}, {1, 1}, {0, 1}, {5, 0}, {-20, -10}, {-95, -40, 380, 190}},
             Case{{1, 1}, {1, 1}, {1, 1}, {-10, -10}, {60, 30}, {230, 110, 60, 30}},
             Case{{0, 0.5f}, {1, 0.5f}, {0.5f, 0}, {0, 8}, {0, 10}, {-100, 58, 400, 10}},
         }) {
        RectTransform& place = Put("Inner", above, c.Position, c.Size);
        // Changing the anchors leaves position and size as Put set them; they are then read
        // against the new anchors.
        place.AnchorMin = c.AnchorMin, place.AnchorMax = c.AnchorMax, place.Pivot = c.Pivot;
        ExpectArea(place, c.Expected);
    }
}

TEST_F(RectTransformTest, FollowsChangesOfItsParents) {
    RectTransform& above = Put("Above", {0, 0}, {200, 100});
    RectTransform& corner = Put("Corner", above, {0, 0}, {10, 10});
    corner.AnchorMin = corner.AnchorMax = {1, 1};
    ExpectArea(corner, {95, 45, 10, 10});
    above.Size = {400, 300};
    ExpectArea(corner, {195, 145, 10, 10});
    above.AnchoredPosition = {7, 0};
    ExpectArea(corner, {202, 145, 10, 10});

    RectTransform& edge = Put("Edge", {0, 0}, {10, 10});
    edge.AnchorMin = edge.AnchorMax = {1, 0.5f};
    ExpectArea(edge, {955, -5, 10, 10});
    // The canvas grows to 2340 units, so its right edge moves from 960 to 1170.
    PerWorld<InputState>().Width = 2340;  // a wide phone
    ExpectArea(edge, {1165, -5, 10, 10});
}

TEST_F(RectTransformTest, TheCanvasIsNeverNarrowerThanAt4To3) {
    const auto size = [](int width, int height) {
        PerWorld<InputState>().Width = width, PerWorld<InputState>().Height = height;
        return CanvasSize();
    };
    // The height stays at 1080 as long as the width comes to 1440 or more. For 960 x 1080 it would
    // be 960, so the width is held at 1440 and the height grows to 1080 * 1440 / 960 = 1620.
    EXPECT_EQ(size(1280, 720), Vector2(1920, 1080));
    EXPECT_EQ(size(1024, 768), Vector2(1440, 1080));
    EXPECT_EQ(size(960, 1080), Vector2(1440, 1620));
}

TEST_F(RectTransformTest, KeepsAPositionThatIsSetInTheWorld) {
    RectTransform& above = Put("Above", {100, 0}, {200, 100});
    RectTransform& place = Put("Inner", above, {0, 0}, {10, 10});
    // The position now counts from the parent's lower left corner, (0, -50) on the screen.
    place.AnchorMin = place.AnchorMax = {0, 0};
    place.SetPosition({100, 0, 0});  // the centre of the parent
    EXPECT_EQ(place.AnchoredPosition, Vector2(100, 50));
    // A local position counts from the parent's pivot, here its centre. The depth has no part in
    // the anchored position and is kept beside it.
    place.SetLocalPosition({-100, -50, 3});
    EXPECT_EQ(place.AnchoredPosition, Vector2(0, 0));
    EXPECT_EQ(place.LocalPosition(), Vector3(-100, -50, 3));

    // Keeps the place on the screen, so the anchored position is worked out anew from the canvas
    // corner: 0 + 960 and -50 + 540. With false, below, those numbers are kept instead and the
    // rectangle moves.
    place.SetParent(&Top.GetTransform());
    EXPECT_EQ(place.Position(), Vector3(0, -50, 3));
    place.SetParent(&above, false);
    EXPECT_EQ(place.AnchoredPosition, Vector2(960, 490));
}

TEST_F(RectTransformTest, CopiesAreAnchoredToTheirNewParent) {
    RectTransform& above = Put("Above", {0, 0}, {200, 100});
    RectTransform& original = Put("Inner", above, {0, 0}, {-10, -10});
    original.AnchorMin = {0, 0}, original.AnchorMax = {1, 1};
    original.SetLocalScale({2, 2, 1});
    // Area leaves out the rectangle's own scale: 200 - 10 = 190, though it is shown twice as
    // large.
    ExpectArea(original, {-95, -45, 190, 90});

    RectTransform& wide = Put("Wide", {300, 0}, {400, 100});
    const SceneObject& copy = Clone(original.Object(), &wide);
    // The copy keeps its anchors and its margin of 10, not its width: 400 - 10 = 390, around x =
    // 300.
    ExpectArea(*RectTransform::Of(&copy.GetTransform()), {105, -45, 390, 90});
    EXPECT_EQ(copy.GetTransform().LocalScale(), Vector3(2, 2, 1));
}

}  // namespace
