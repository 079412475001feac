/*
 * Checks where the picture is taken from while a virtual camera follows, is confined, shaken or
 * replaced. CameraBrain moves the Camera object to the live VirtualCamera, and the tests move the
 * Hero, let time pass and read the Camera's transform. Following takes time, so positions are
 * compared after a run of frames, whereas Warp takes effect in the next one.
 */
#include <gtest/gtest.h>

#include "engine/app/World.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/cameras/ImpulseSource.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/physics/BoxCollider.h"
#include "engine/scene/Objects.h"

using namespace Ashvane::Engine;

namespace {

// A hero, and a camera that follows the hero from 10 m above and behind.
class CameraTest : public testing::Test {
protected:
    CameraTest() {
        Camera.Add<CameraBrain>();
        View.Follow = View.LookAt = &Hero.GetTransform();
        View.FollowOffset = {0, 10, -10};
        // Starts at the goal, so no test begins with a glide. The hero is 10 m below and 10 m
        // ahead, which a pitch of 45 degrees looks at exactly.
        View.Warp({0, 10, -10}, FromEuler({45, 0, 0}));
        Now.Frame();
    }
    // Reads the picture's camera, not the view, because offsets and shakes show only there.
    Vector3 Seen() const { return Camera.GetTransform().Position(); }

    World Now;
    SceneObject& Hero = CreateObject("Hero");
    SceneObject& Camera = CreateObject("Camera");
    VirtualCamera& View = CreateObject("View").Add<VirtualCamera>();
};

TEST_F(CameraTest, FollowsSoftlyWarpsAtOnceAndStaysWithoutAnybodyToFollow) {
    EXPECT_EQ(Seen(), (Vector3{0, 10, -10}));
    Hero.GetTransform().SetPosition({3, 0, 0});
    Now.Frame();
    EXPECT_GT(Seen().x, 0.1f);
    EXPECT_LT(Seen().x, 1);
    Now.Run(2);
    EXPECT_NEAR(Seen().x, 3, 1e-3f);

    View.Follow = nullptr;
    Hero.GetTransform().SetPosition({50, 0, 0});
    // Without a target the view stays at 3 instead of gliding towards the hero at 50.
    Now.Run(1);
    EXPECT_NEAR(Seen().x, 3, 1e-3f);
    View.Warp({50, 10, -10}, FromEuler({45, 0, 0}));
    Now.Frame();
    EXPECT_EQ(Seen(), (Vector3{50, 10, -10}));
}

TEST_F(CameraTest, StaysInItsVolumeAndTurnsOnlyToKeepTheHeroInSight) {
    BoxCollider& area = CreateObject("Area").Add<BoxCollider>();
    area.IsTrigger = true;
    // Centred on the origin, so x is limited to -2 to 2, while the other sides are too far off to
    // matter.
    area.Size = {4, 40, 40};
    View.Object().Add<CameraConfiner>().Volume = &area;
    // Angle in degrees between the middle of the picture and the hero.
    const auto offMiddle = [&] {
        return Angle(Camera.GetTransform().Forward(),
                     Hero.GetTransform().Position() - Camera.GetTransform().Position());
    };
    Hero.GetTransform().SetPosition({3, 0, 0});
    Now.Run(2);
    EXPECT_NEAR(Seen().x, 2, 1e-3f);
    // The hero is 1 m aside at a distance of about 14 m, roughly 4 degrees, which isn't enough to
    // turn the camera.
    EXPECT_EQ(Camera.GetTransform().Rotation(), FromEuler({45, 0, 0}));
    Hero.GetTransform().SetPosition({12, 0, 0});
    Now.Run(2);
    EXPECT_NEAR(Seen().x, 2, 1e-3f);
    // Unturned, the hero would be about 35 degrees off. The camera turns just until 8 remain.
    EXPECT_NEAR(offMiddle(), 8, 0.1f);
    Hero.GetTransform().SetPosition({0, 0, 0});
    Now.Run(2);
    EXPECT_EQ(Camera.GetTransform().Rotation(), FromEuler({45, 0, 0}));  // back to the original direction
}

TEST_F(CameraTest, OffsetsAndShakesMoveThePictureAndNotTheView) {
    View.Object().Add<CameraOffset>().Offset = {0, 0, 1};
    Now.Frame();
    // The offset follows the world's axes: along the tilted view, the height would have changed
    // too.
    EXPECT_EQ(Seen(), (Vector3{0, 10, -9}));
    EXPECT_EQ(View.GetTransform().Position(), (Vector3{0, 10, -10}));

    ImpulseSource& source = Hero.Add<ImpulseSource>();
    source.Amplitude = 0.5f;
    source.Fire({2, 0, 0});
    const auto widestOf = [&](int frames) {
        float widest = 0;
        for (int i = 0; i < frames; i++) {
            Now.Frame();
            // Counts swings to either side.
            widest = std::max(widest, std::abs(Seen().x));
        }
        return widest;
    };
    // The peak is the amplitude times the length of the impulse, 0.5 * 2 = 1.
    EXPECT_NEAR(widestOf(10), 1, 0.1f);
    Now.Frames(7);
    EXPECT_NEAR(widestOf(5), 0.25f, 0.15f) << "it fades";
    Now.Run(0.5f);
    EXPECT_EQ(Seen(), (Vector3{0, 10, -9}));
}

TEST_F(CameraTest, TheViewThatWasEnabledLastIsLive) {
    VirtualCamera& other = CreateObject("Other").Add<VirtualCamera>();
    other.Warp({0, 0, 77}, {});
    Now.Frame();
    EXPECT_EQ(Seen(), (Vector3{0, 0, 77}));
    // The earlier view takes over again without a transition.
    other.SetEnabled(false);
    Now.Frame();
    EXPECT_EQ(Seen(), (Vector3{0, 10, -10}));
}

}  // namespace
