/*
 * Checks how a camera maps places in the world to pixels and to viewport shares. Each test sets
 * the camera and the size of the screen in InputState, then compares results worked out by hand.
 * Screen places count from the lower left corner, and z is the distance in front of the camera.
 */
#include "engine/render/Camera.h"

#include <gmock/gmock.h>

#include "engine/app/World.h"
#include "engine/input/InputState.h"
#include "engine/scene/Objects.h"

using namespace Ashvane::Engine;

namespace {

MATCHER_P3(IsNear, x, y, z, "") {
    return std::abs(arg.x - x) < 0.01f && std::abs(arg.y - y) < 0.01f && std::abs(arg.z - z) < 0.01f;
}

class CameraTest : public testing::Test {
protected:
    // Must stay before the camera, which is created in this world.
    World Now;  // 1920 x 1080
    Camera& CameraView = CreateObject("Camera").Add<Camera>();
};

TEST_F(CameraTest, PlacesAreFoundOnTheScreen) {
    CameraView.FieldOfView = 90;
    CameraView.GetTransform().SetPose({10, 5, 0}, AngleAxis(90, {0, 1, 0}));  // towards +x, so -z is to the right
    EXPECT_THAT(CameraView.WorldToScreen({14, 5, 0}), IsNear(960, 540, 4));
    EXPECT_THAT(CameraView.WorldToScreen({14, 9, 0}), IsNear(960, 1080, 4));
    // At 90 degrees, half the height at a depth of 4 is 4 units, so 4 units are 540 pixels: 960 +
    // 540 = 1500.
    EXPECT_THAT(CameraView.WorldToScreen({14, 5, -4}), IsNear(1500, 540, 4));
    EXPECT_THAT(CameraView.WorldToViewport({14, 1, 0}), IsNear(0.5f, 0, 4));
    // A place behind the camera is told by its negative depth.
    EXPECT_FLOAT_EQ(CameraView.WorldToScreen({6, 5, 0}).z, -4);
}

TEST_F(CameraTest, AnInterfaceCameraShowsTheCanvasWhateverTheScreen) {
    CameraView.Orthographic = true;
    CameraView.GetTransform().SetPosition({0, 0, -100});
    EXPECT_THAT(CameraView.WorldToScreen({100, -40, 0}), IsNear(1060, 500, 100));
    PerWorld<InputState>().Width = 1280;
    PerWorld<InputState>().Height = 720;
    // The canvas is 1080 units high, so a unit is 2/3 of a pixel here: 640 + 360 and 360 + 360.
    EXPECT_THAT(CameraView.WorldToScreen({540, 540, 0}), IsNear(1000, 720, 100));
    PerWorld<InputState>().Width = 720;
    // On a square screen the width decides: 1440 units, 4:3 of 1080, fit into 720 pixels, so a
    // unit is half a pixel.
    EXPECT_THAT(CameraView.WorldToScreen({720, 720, 0}), IsNear(720, 720, 100));
}

TEST_F(CameraTest, ANarrowScreenShowsAsMuchFromLeftToRightAsOneOf4To3) {
    CameraView.FieldOfView = 24;
    InputState& input = PerWorld<InputState>();
    const auto right = [&](int width, int height) {
        input.Width = width, input.Height = height;
        return CameraView.WorldToViewport({1, 0, 10}).x;
    };
    const float usual = right(1024, 768);
    EXPECT_EQ(CameraView.ShownFieldOfView(), 24);
    // A wider screen shows more to the sides, which brings the same place nearer to the middle.
    EXPECT_LT(right(1920, 1080), usual);
    EXPECT_NEAR(right(960, 1080), usual, 1e-5f);
    EXPECT_NEAR(right(500, 1000), usual, 1e-5f);
}

}  // namespace
