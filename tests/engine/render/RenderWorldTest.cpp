/*
 * Builds small scenes in a World and checks the FrameData that RenderWorld gathers from them:
 * suns, lamps, particles, cameras, effects and overlays. The tests change objects, let time pass
 * with Now.Run where something has to move, and then call See, which gathers the scene as it is at
 * that moment. One more test needs no world and compares mirrored matrices with mirrored points.
 */
#include "engine/render/RenderWorld.h"

#include <gmock/gmock.h>

#include "engine/app/World.h"
#include "engine/base/Text.h"
#include "engine/render/Camera.h"
#include "engine/render/Light.h"
#include "engine/render/Lighting.h"
#include "engine/render/Material.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/Renderer.h"
#include "engine/render/ScreenPass.h"
#include "engine/render/Shader.h"
#include "engine/render/VolumeSettings.h"
#include "engine/render/filament/Border.h"
#include "engine/scene/Objects.h"

using namespace Ashvane::Engine;

namespace {

class RenderWorldTest : public testing::Test {
protected:
    const FrameData& See() { return PerWorld<RenderWorld>().Gather(); }
    // With the default range of 0 the light serves as a sun; the lamp test passes 10 and gets
    // lamps with a place.
    Light& Shine(Color tint, float range = 0) {
        Light& light = CreateObject("Light").Add<Light>();
        light.Tint = tint;
        light.Range = range;
        return light;
    }

    World Now;
};

TEST_F(RenderWorldTest, TheRoomSaysWhichSunsShineOnWhat) {
    Shine({1, 0, 0, 1});
    EXPECT_EQ(See().SceneSun.Light, (Color{1, 0, 0, 1}));
    EXPECT_EQ(See().CharacterSun, See().SceneSun);  // there is no other light

    Matrix4 lights, directions;
    // Row 0 of both matrices describes the scene's sun and row 1 that of the characters. So
    // lights.M[0][2] = 2 becomes the blue of the scene's sun, and directions.M[1][0] = -1 the x of
    // the characters' direction.
    lights.M[0][2] = lights.M[1][1] = 2;
    directions.M[0][1] = directions.M[1][0] = -1;
    Shader::SetGlobal(NameHash("_CustomLighting"), lights);
    Shader::SetGlobal(NameHash("_CustomLightingDir"), directions);
    // The matrices replace the red light from above, so none of its red is left.
    EXPECT_EQ(See().SceneSun, (SunLight{{0, -1, 0}, {0, 0, 2, 1}}));
    EXPECT_EQ(See().CharacterSun, (SunLight{{-1, 0, 0}, {0, 2, 0, 1}}));
}

TEST_F(RenderWorldTest, TheStrongestLampsLightARoomsPartAndAddUpForACharacter) {
    for (int i = 0; i < 6; i++) Shine({1, 1, 1, 1}, 10).GetTransform().SetPosition({float(i), 0, 0});
    const FigureLight floor = LightOf(See(), false, {5, 0, 0}, 0);
    // All lamps are alike, so distance alone decides: from x = 5 the lamp at 5 comes first and the
    // one at 2 fourth.
    EXPECT_EQ(floor.Lamps[0].Position, (Vector3{5, 0, 0}));
    EXPECT_EQ(floor.Lamps[3].Position, (Vector3{2, 0, 0}));

    const FigureLight hero = LightOf(See(), true, {11, 0, 0}, 0);
    // For a character the lamps become one more sun in slot 2 and the lamp list stays as it is by
    // default. They all stand left of x = 11, so their light travels along +x. The lamp at 0 is 11
    // away, beyond its range of 10.
    EXPECT_EQ(hero.Suns[2].Direction, (Vector3{1, 0, 0}));
    EXPECT_GT(hero.Suns[2].Light.r, 0.4f);
    EXPECT_EQ(hero.Lamps, FigureLight().Lamps);
}

TEST_F(RenderWorldTest, ParticlesOfABurstMoveWithTheirObjectAndOthersStay) {
    SceneObject& effect = CreateObject("Effect");
    ParticleSystem& burst = effect.Add<ParticleSystem>();
    burst.Count = 3;
    burst.Play();
    ParticleSystem& smoke = effect.Add<ParticleSystem>();
    smoke.Rate = 10;
    // Ten a second for 0.55 s make 5 particles, half way to the sixth, so rounding can't change
    // the count. Each particle is a quad of 4 corners.
    Now.Run(0.55f);
    effect.GetTransform().SetPosition({100, 0, 0});
    const std::vector<DrawList::Vertex> corners = See().World.Vertices();
    ASSERT_EQ(corners.size(), 4u * (3 + 5));
    // The burst was added first, so its corners come first.
    EXPECT_GT(corners.front().Position.x, 90);
    EXPECT_LT(corners.back().Position.x, 10);
    // Local smoke moves along like the burst: it comes out near x = 100 and has to be near 200
    // after the jump.
    smoke.Local = true;
    smoke.Play();
    Now.Run(0.55f);
    effect.GetTransform().SetPosition({200, 0, 0});
    EXPECT_GT(See().World.Vertices().back().Position.x, 190);

    smoke.Stop();
    Now.Run(1.1f);
    EXPECT_TRUE(See().World.Vertices().empty());
}

TEST_F(RenderWorldTest, ParticlesFlyTowardsTheFrontThatTheirEffectHasBeenGiven) {
    ParticleSystem& chips = CreateObject("Effect").Add<ParticleSystem>();
    chips.Count = 1;
    chips.Ahead = 10;
    chips.Play();
    chips.GetTransform().SetForward({1, 0, 0});  // effects are placed after they have begun
    Now.Run(0.5f);
    // Ahead acts as a speed: 10 for 0.5 s gives 5 along the new front. The tolerance leaves room
    // for the corner's distance from the particle's centre.
    EXPECT_NEAR(See().World.Vertices().front().Position.x, 5, 1);
}

TEST_F(RenderWorldTest, CamerasThatSeeNothingAreLeftOutButForTheFirst) {
    Camera& first = CreateObject("First").Add<Camera>();
    Camera& second = CreateObject("Second").Add<Camera>();
    first.FieldOfView = 30;
    second.FieldOfView = 40;
    ASSERT_EQ(See().Cameras.size(), 1u);
    EXPECT_EQ(See().Cameras[0].FieldOfView, 30);

    Model figure;
    figure.Meshes.resize(1);
    Renderer& shown = CreateObject("Figure").Add<Renderer>();
    shown.SetShape(&figure);
    shown.GetTransform().SetPosition({0, 1000, 5});
    // The figure is now 5 in front of the second camera and far above the first, so the second one
    // counts again.
    second.GetTransform().SetPosition({0, 1000, 0});
    EXPECT_EQ(See().Cameras.size(), 2u);
    // Reach is a centre and half a size. Around z = -0.5 the box runs from -1.5 to 0.5, and in x
    // from -0.1 to 1.9, so a part of it lies before the camera although its centre is behind.
    figure.Reach = {{}, {1, 1, 1}};
    shown.GetTransform().SetPosition({0.9f, 1000, -0.5f});
    EXPECT_EQ(See().Cameras.size(), 2u) << "it reaches from behind the camera into the picture";
    shown.GetTransform().SetPosition({0, 1000, 5});
    second.GetTransform().SetForward({0, 0, -1});
    EXPECT_EQ(See().Cameras.size(), 1u);

    // A backdrop is something to see as well, so the camera returns although the figure is still
    // behind it.
    PerWorld<RenderWorld>().Backdrop(second).AddRect({0, 0, 1, 1}, {0, 0, 1, 1}, 0);
    EXPECT_EQ(See().Cameras.size(), 2u);
}

TEST_F(RenderWorldTest, TheRoomsProfileCountsWhileItsVolumeIsEnabled) {
    PostProfile profile;
    profile.Bloom = Bloom{true, 0.9f, 0.6f};
    EXPECT_EQ(profile.TryGet<LiftGammaGain>(), nullptr);
    VolumeSettings& volume = CreateObject("Volume").Add<VolumeSettings>();
    volume.Profile = &profile;
    // The volume points at the profile, so this later change must show; a copy taken at the
    // assignment would still have 0.9.
    profile.TryGet<Bloom>()->Intensity = 0.2f;
    EXPECT_FLOAT_EQ(See().Effects.Bloom.Intensity, 0.2f);
    volume.SetEnabled(false);
    EXPECT_FALSE(See().Effects.Bloom.Active);
}

TEST_F(RenderWorldTest, ScreenPassesAreDrawnWhenTheyWantTo) {
    // Refers to the test's flag, so the test can still switch the pass after AddScreenPass has
    // taken ownership of it.
    class Mask : public ScreenPass {
    public:
        explicit Mask(bool& wanted) : m_Wanted(wanted) {}
        bool Prepare(Material& fullScreen) override {
            fullScreen.Set(NameHash("_Tint"), Color{0, 0, 0, 0.5f});
            return m_Wanted;
        }

    private:
        bool& m_Wanted;
    };
    bool wanted = false;
    AddScreenPass("", std::make_unique<Mask>(wanted));
    EXPECT_TRUE(See().Overlay.Batches().empty());
    wanted = true;
    // The alpha of 0.5 becomes 0x80 in the highest byte, and black leaves the other three at 0.
    EXPECT_EQ(See().Overlay.Vertices().at(0).Tint, 0x80000000u);
}

TEST(BorderTest, PlacesAndTurnsAreMirroredTheSameWay) {
    const Vector3 place{1, 2, 3}, point{0.3f, -0.4f, 0.5f};
    const Quaternion turn = FromEuler({20, 130, -40});
    const MatrixColumns there = Mirrored(FromPose(place, turn, {1, 2, 1}));
    Matrix4 matrix;
    // The 16 numbers stand column by column: number 13 goes to row 13 % 4 = 1 and column 13 / 4 =
    // 3, the y of the place.
    for (int i = 0; i < 16; i++) matrix.M[i % 4][i / 4] = there[std::size_t(i)];
    // Mirroring the pose and the point first must give the same as mirroring the finished result.
    // The scale differs by axis, so mixed-up axes would show.
    EXPECT_EQ(TransformPoint(matrix, Mirrored(point)),
              Mirrored(TransformPoint(FromPose(place, turn, {1, 2, 1}), point)));
    EXPECT_EQ(TransformPoint(matrix, {}), Mirrored(place));
}

}  // namespace
