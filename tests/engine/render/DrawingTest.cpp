/*
 * Draws small scenes into memory with a real device and checks single pixels of the result. One
 * device serves the whole suite, on a virtual display if no other is found, and some tests open
 * further ones to compare both qualities. Each test fills its FrameData with figures, quads or
 * overlay parts, and then reads colours through At or from a picture it captured itself. At keeps
 * its picture, so a test that changes the frame must drop that picture before it reads again.
 */
#include <gmock/gmock.h>

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/app/VirtualDisplay.h"
#include "engine/render/Display.h"
#include "engine/render/FrameData.h"
#include "engine/render/Shader.h"

using namespace Ashvane::Engine;

// Memory that the display's library never frees. Only builds with sanitizers call this.
extern "C" const char* __lsan_default_suppressions();                           // NOLINT(bugprone-reserved-identifier)
extern "C" const char* __lsan_default_suppressions() { return "leak:libGLX"; }  // NOLINT(bugprone-reserved-identifier)

// The thread sanitizer doesn't see the locks of libraries that were built without it.
// NOLINTNEXTLINE(bugprone-reserved-identifier)
extern "C" const char* __tsan_default_suppressions() { return "race:libfilament\nrace:_dri.so"; }

namespace {

constexpr int Width = 64, Height = 32;
constexpr Color Red{1, 0, 0, 1}, Blue{0, 0, 1, 1}, Black{0, 0, 0, 1};

// Tests with real drawing, into memory.
class DrawingTest : public testing::Test {
protected:
    static void SetUpTestSuite() {
        // The virtual display must run before the device opens, and graphics are looked for again
        // below because it may have changed the answer.
        if (FindGraphics() == Graphics::None) Server.emplace();
        Device = OpenDisplay(FindGraphics(), 0, Width, Height);
    }
    static void TearDownTestSuite() {
        // The device goes first, as it may still use the display that the server provides.
        Device.reset();
        Server.reset();
    }
    void SetUp() override {
        if (Device == nullptr) GTEST_SKIP() << "There is no X display here, and Xvfb isn't installed";
        Now.Width = Width;
        Now.Height = Height;
        Now.Background = Black;
        // At a distance of 10 and 60 degrees, half the height is 10 * tan(30) = 5.77 units for 16
        // pixels, so a unit at z 0 is about 2.8 pixels. The pixels read in the tests follow from
        // this.
        Now.Cameras.push_back({{0, 0, -10}, {}, 60});
    }
    Rgba At(int x, int y) {  // from the lower left corner
        // Captures at the first call and then reads from the same picture, until Picture.Take({})
        // empties it.
        if (Picture.Width() == 0) Picture.Take(Device->Capture(Now));
        // Rows are stored from the top, so y is turned round: y 0 is row 31.
        return Picture.Row(Height - 1 - y)[std::size_t(x)];
    }
    // A square of one colour that faces the camera, with x mirrored as in model files.
    static Model MakeSquare() {
        Model square;
        MeshPart part;
        part.Material = 0;
        part.Positions = {{-1, -1, 0}, {1, -1, 0}, {1, 1, 0}, {-1, 1, 0}};
        part.Normals.assign(4, {0, 0, -1});
        part.Indices = {0, 2, 1, 0, 3, 2};
        square.Meshes = {{"", {part}}};
        // The middle and the half size of the space that the figure takes up. It has to fit the
        // positions, so MakeFloor sets it anew along with them.
        square.Reach = {{}, {1, 1, 0.1f}};
        return square;
    }
    static Model MakeFloor() {
        Model floor = MakeSquare();
        MeshPart& top = floor.Meshes[0].Parts[0];
        top.Positions = {{-8, 0, -6}, {8, 0, -6}, {8, 0, 6}, {-8, 0, 6}};
        top.Normals.assign(4, {0, 1, 0});
        floor.Reach = {{0, -0.5f, 0}, {8, 0.5f, 6}};
        return floor;
    }
    // The square as a character's body, with one joint.
    static Model MakeBody() {
        Model body = MakeSquare();
        body.Meshes[0].Parts[0].Joints.assign(4, {});
        // Each corner follows the first joint with its full weight of 255. As the inverse bind is
        // the identity, an identity bone leaves the square where its figure stands.
        body.Meshes[0].Parts[0].Weights.assign(4, {255, 0, 0, 0});
        body.Nodes = {{.Mesh = 0, .Skin = 0}};
        body.Skins = {{.Joints = {0}, .InverseBinds = {Identity4()}}};
        return body;
    }
    // The figure keeps a pointer to the model, so the model must live until the last drawing. The
    // Id is the place in the list, counted from 1: a figure added after a pop_back gets the same
    // Id again.
    void Stand(const Model& model, Vector3 place, Color tint) {
        Figure& figure = Now.Figures.emplace_back();
        figure.Id = int(Now.Figures.size());
        figure.Shape = &model;
        figure.World = FromPose(place, {}, {1, 1, 1});
        figure.Surfaces = {{Surface::Kind::Solid, false, tint}};
    }

    static inline std::optional<VirtualDisplay> Server;
    static inline std::unique_ptr<RenderDevice> Device;
    FrameData Now;
    Pixels Picture;
};

TEST_F(DrawingTest, ThingsStandWhereTheCameraSeesThem) {
    const Model square = MakeSquare();
    Stand(square, {4, 0, 0}, Red);
    Stand(square, {-4, 2, 0}, Blue);
    Stand(square, {-4, 2, 3}, Red);  // behind the blue one
    // x 4 is 11 pixels right of the middle at 32, so 43. Likewise x -4, y 2 is near 20, 21.
    EXPECT_EQ(At(43, 16), ToRgba(Red));
    EXPECT_EQ(At(20, 21), ToRgba(Blue));
    EXPECT_EQ(At(32, 16), ToRgba(Black));
}

TEST_F(DrawingTest, FiguresWithoutASizeArentDrawn) {
    Model point = MakeSquare();
    point.Reach = {};
    Stand(point, {}, Red);
    const Model square = MakeSquare();
    Stand(square, {}, Red);
    // A size of zero makes a matrix without an inverse. This figure and the one without a reach
    // come before the blue one, which must appear all the same.
    Now.Figures.back().World = FromPose({}, {}, {0, 0, 0});
    Stand(square, {-4, 2, 0}, Blue);
    EXPECT_EQ(At(20, 21), ToRgba(Blue));
}

TEST_F(DrawingTest, AChangedShaderIsDrawnAlsoWhenASkinnedFigureLeaves) {
    const Model square = MakeSquare();
    const Model bending = MakeBody();
    Stand(square, {-4, 2, 0}, Red);
    Stand(bending, {4, 0, 0}, Red);
    Now.Figures.back().Bones = {Identity4()};
    for (int frame = 0; frame < 10; frame++) Device->Draw(Now);  // the device compiles its shaders in the first frames
    EXPECT_EQ(At(43, 16), ToRgba(Red));

    // Both changes happen between two frames: the skinned figure goes, and the one that stays
    // needs another kind of surface.
    Now.Figures.pop_back();
    Now.Figures.front().Surfaces = {{Surface::Kind::Fading, false, Blue}};
    // Without this, At would go on reading the picture from before the change.
    Picture.Take({});
    EXPECT_EQ(At(20, 21), ToRgba(Blue));
    EXPECT_EQ(At(43, 16), ToRgba(Black));
}

TEST_F(DrawingTest, FadingSurfacesAreTransparentAroundThePlaceThatTheyHide) {
    const Model square = MakeSquare();
    Stand(square, {}, Red);
    Stand(square, {0, 0, -2}, Red);
    Surface& before = Now.Figures.back().Surfaces.front();
    before = {Surface::Kind::Fading, false, {0, 0, 1, 0.5f}};
    // Half of the blue lies over the red, so the pixel is no longer pure red.
    EXPECT_NE(At(32, 16), ToRgba(Red));
    // The place at z 0 is behind the square at -2, which opens to show the red in full. The place
    // at -4 is nearer to the camera and not hidden, so the square stays closed.
    for (const float z : {0.0f, -4.0f}) {  // behind the square, and in front of it
        before.Opening = {0, 0, z, 1};
        Picture.Take({});
        EXPECT_EQ(At(32, 16) == ToRgba(Red), z == 0);
    }
}

TEST_F(DrawingTest, OnlyFiguresThatAllowItShowTheSilhouetteOfWhatTheyHide) {
    const Model square = MakeSquare();
    Stand(square, {}, Red);
    Now.Figures.back().Silhouette = Blue;
    Stand(square, {0, 0, 5}, Black);  // behind it
    // What stands behind the figure hides nothing of it, so no silhouette shows yet.
    EXPECT_EQ(At(32, 16), ToRgba(Red));
    for (const bool seeThrough : {false, true}) {
        Stand(square, {0, 0, -2}, Black);
        Now.Figures.back().SeeThrough = seeThrough;
        Picture.Take({});
        EXPECT_EQ(At(32, 16), ToRgba(seeThrough ? Blue : Black));
        Now.Figures.pop_back();
        // The next cover gets the same Id as the one just removed, so the device first sees a
        // frame without it.
        Device->Draw(Now);
    }
}

// With and without a graphics processor. The camera looks down at a body on a floor; the sun shines from the left.
TEST_F(DrawingTest, ADarkLineAndAShadowSetCharactersOffFromTheFloor) {
    constexpr int Wide = 640, High = 360;
    const Model floor = MakeFloor();
    Model body = MakeBody();
    MeshPart back = body.Meshes[0].Parts[0];
    // A square has one visible side, so a copy with the opposite normals and reversed indices
    // forms the back. Reversing the whole list turns {0, 2, 1} into {1, 2, 0}, which runs the
    // other way round.
    back.Normals.assign(4, {0, 0, 1});
    std::ranges::reverse(back.Indices);
    body.Meshes[0].Parts.push_back(back);
    Stand(floor, {}, {0.5f, 0.5f, 0.5f, 1});
    Stand(body, {0, 1, 0}, {1, 1, 1, 1});
    Now.Figures.back().Bones = {Identity4()};
    Now.Figures.back().OwnLight = true;
    for (Figure& figure : Now.Figures) figure.Surfaces.front().Lit = true;
    Now.SceneSun = Now.CharacterSun = Now.CharacterFill = {Normalize(Vector3{1, -1, 1}), {0.5f, 0.5f, 0.5f, 1}};
    Now.Width = Wide;
    Now.Height = High;
    Now.Cameras = {{{0, 7, -7}, AngleAxis(45, {1, 0, 0}), 60}};

    for (const Graphics quality : {Graphics::Software, Graphics::Hardware}) {
        const auto device = OpenDisplay(quality, 0, Wide, High);
        for (int frame = 0; frame < 5; frame++) device->Draw(Now);
        const Pixels picture = device->Capture(Now);
        // Finds the pixel of a place: turned into the camera's view, x and y are scaled by half
        // the height over tan(30) times the depth. Rows count from the top, so y is subtracted.
        const auto brightness = [&](Vector3 place) {
            const Vector3 seen = Inverse(Now.Cameras[0].Rotation) * (place - Now.Cameras[0].Position);
            const float scale = High / 2.0f / (std::tan(30 * DegreesToRadians) * seen.z);
            const auto column = std::size_t(Wide / 2.0f + seen.x * scale);
            return int(picture.Row(int(High / 2.0f - seen.y * scale))[column] >> 8 & 255);  // green
        };
        const int open = brightness({-3, 0, 0});
        int line = open;
        // The body's left edge is at -1. The line may be narrower than the distance between two
        // guesses, so the darkest value across the edge counts.
        for (float x = -1.3f; x < -0.9f; x += 0.01f) line = std::min(line, brightness({x, 1, 0}));
        EXPECT_GT(open, 60);
        EXPECT_LT(line, open / 2);
        // The light moves equally right, down and away, so going back 1.1 from this place on the
        // floor leads to (0.4, 1.1, 0), which is on the body.
        EXPECT_LT(brightness({1.5f, 0, 1.1f}), open * 3 / 4);
    }
}

// A character and two like it that belong to the room, one skinned as the leaves of a gate, stand on one floor.
TEST_F(DrawingTest, PartsOfTheRoomCastLighterShadowsThanCharacters) {
    constexpr int Wide = 640, High = 360;
    const Model floor = MakeFloor();
    const Model wall = MakeSquare(), body = MakeBody();
    Stand(floor, {}, {0.5f, 0.5f, 0.5f, 1});
    Stand(body, {-4, 1, 0}, {1, 1, 1, 1});
    Stand(wall, {0, 1, 0}, {1, 1, 1, 1});
    Stand(body, {4, 1, 0}, {1, 1, 1, 1});
    // The two skinned figures need a bone each; the wall between them has none. Of the three, only
    // the first has OwnLight, which marks it as the character here.
    Now.Figures[1].Bones = Now.Figures[3].Bones = {Identity4()};
    Now.Figures[1].OwnLight = true;
    for (Figure& figure : Now.Figures) figure.Surfaces.front().Lit = true;
    // The light falls at 45 degrees away from the camera's lower edge, so the middle of each
    // figure, 1 high, throws its shadow 1 behind it.
    Now.SceneSun = {Normalize(Vector3{0, -1, 1}), {0.3f, 0.3f, 0.3f, 1}};
    Now.Width = Wide;
    Now.Height = High;
    Now.Cameras = {{{0, 14, 0}, AngleAxis(90, {1, 0, 0}), 60}};

    const auto device = OpenDisplay(Graphics::Hardware, 0, Wide, High);
    for (int frame = 0; frame < 5; frame++) device->Draw(Now);
    const Pixels picture = device->Capture(Now);
    const auto brightness = [&](float x) {  // a metre behind the figures
        // The floor is 14 below the camera, and a metre behind the figures is one unit further up
        // in the picture.
        const float scale = High / 2.0f / (std::tan(30 * DegreesToRadians) * 14);
        return int(picture.Row(int(High / 2.0f - scale))[std::size_t(Wide / 2.0f + x * scale)] >> 8 & 255);
    };
    // At -2 the light passes between the first figure, which ends at -3, and the wall, which
    // begins at -1.
    const int open = brightness(-2), character = brightness(-4);
    for (const float x : {0.0f, 4.0f}) {
        EXPECT_LT(brightness(x), open);
        // Lighter means by at least a quarter, so that a difference from rounding doesn't pass.
        EXPECT_GT(brightness(x), character * 5 / 4);
    }
}

TEST_F(DrawingTest, FaintEffectsCoverADarkFloorEquallyInBothQualities) {
    // The grey is given as it should appear on the screen, where 0.2 is 51 of 255, and is
    // converted to linear light for the frame.
    Now.Background = ToLinear({0.2f, 0.2f, 0.2f, 1});
    const Rgba faint = ToRgba({1, 1, 1, 0.25f});
    Now.World.AddQuad(
        {{{{-9, -9, 0}, {}, faint}, {{9, -9, 0}, {}, faint}, {{9, 9, 0}, {}, faint}, {{-9, 9, 0}, {}, faint}}});
    constexpr int Mixed = 102;  // a quarter of 255, and three quarters of the floor's 51
    for (const Graphics quality : {Graphics::Software, Graphics::Hardware}) {
        const auto device = OpenDisplay(quality, 0, Width, Height);
        // 64 from the white and 38 from the floor make 102. Mixing in linear light would come out
        // much brighter, beyond the 10 allowed. All channels are grey, so reading one is enough.
        EXPECT_NEAR(int(device->Capture(Now).Row(Height / 2)[Width / 2] & 255), Mixed, 10);
    }
}

TEST_F(DrawingTest, TheOverlayCountsPixelsFromTheLowerLeftCorner) {
    Pixels halves(2, 2);
    for (int row = 0; row < 2; row++) {
        for (Rgba& texel : halves.ChangeRow(row)) texel = ToRgba(row == 0 ? Red : Blue);
    }
    // The rectangle given with the picture limits where it is drawn: nothing right of x 10
    // appears.
    Now.Overlay.Use(&halves, Rect{0, 0, 10, 32});
    Now.Overlay.AddRect({4, 8, 16, 16}, {0, 0, 1, 1}, 0xFFFFFFFF);
    // The square spans 8 to 24 in height, and the picture's first row is its upper half, so red
    // begins at 16.
    EXPECT_EQ(At(6, 22), ToRgba(Red));
    EXPECT_EQ(At(6, 9), ToRgba(Blue));
    // Just above the square's upper edge at 24.
    EXPECT_EQ(At(6, 26), ToRgba(Black));
    EXPECT_EQ(At(14, 22), ToRgba(Black));  // clipped
}

}  // namespace
