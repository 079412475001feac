/*
 * Checks what an image puts on the screen by asking which point of its picture appears at a given
 * place. Draw collects the triangles that the image hands to the brush, and TexelAt finds the one
 * that covers the place and works out the texture coordinates there. So the tests don't depend on
 * how the image is cut into triangles. Places are measured from the centre of the image, which is
 * 100 by 60.
 */
#include "engine/ui/Image.h"

#include "Screenful.h"
#include "engine/ui/Brush.h"

using namespace Ashvane::Engine;

namespace {

// The four borders differ, so that mixed up sides would show.
struct Framed : Sprite {
    Framed() {
        m_Picture = Pixels(40, 40);
        m_Size = {40, 40};
        Border = {10, 12, 6, 8};  // left, bottom, right, top
    }
};

class ImageTest : public ScreenTest {
protected:
    Framed Frame;
    // Has to stand before Shown, which is added to its object.
    RectTransform& Place = Put("Image", {0, 0}, {100, 60});
    Image& Shown = Place.Object().Add<Image>();

    std::vector<DrawList::Vertex> Draw() {
        DrawList paint;
        Brush brush(paint, Identity4(), 1, {});
        Shown.Draw(brush);
        std::vector<DrawList::Vertex> corners;
        // Written out by index, so that three corners in a row make one triangle.
        for (const std::uint32_t index : paint.Indices()) corners.push_back(paint.Vertices()[index]);
        return corners;
    }

    // The texture coordinates shown at a place; none outside the triangles.
    static std::optional<Vector2> TexelAt(const std::vector<DrawList::Vertex>& triangles, Vector2 place) {
        for (std::size_t i = 0; i < triangles.size(); i += 3) {
            const auto& [a, b, c] = std::tie(triangles[i], triangles[i + 1], triangles[i + 2]);
            const auto turn = [](Vector2 from, Vector2 to) { return from.x * to.y - from.y * to.x; };
            const auto flat = [](Vector3 v) { return Vector2{v.x, v.y}; };
            const Vector2 ab = flat(b.Position - a.Position), ac = flat(c.Position - a.Position);
            const Vector2 to = place - flat(a.Position);
            // The place is a + u * ab + v * ac. With ab = (10, 0), ac = (0, 10) and to = (2, 3), u
            // is 20 / 100 and v is 30 / 100. The order of the corners doesn't matter, as its sign
            // cancels out. A triangle without area yields infinity or NaN, which fails the test
            // below.
            const float u = turn(to, ac) / turn(ab, ac), v = turn(ab, to) / turn(ab, ac);
            if (u >= 0 && v >= 0 && u + v <= 1) return a.Texel + (b.Texel - a.Texel) * u + (c.Texel - a.Texel) * v;
        }
        return {};
    }
};

TEST_F(ImageTest, BordersKeepTheirSize) {
    Shown.Picture = &Frame;
    const auto drawn = Draw();
    struct Case {
        Vector2 Place, Texel;  // from the centre; from the upper left corner, in texels
    };
    // In the last case the place is 52 from the left. The middle part shows 24 texels on 84 units,
    // so 10 + (52 - 10) * 24 / 84 = 22.
    for (const Case& c : {
             Case{{-45, 25}, {5, 5}},  // the corners aren't stretched
             Case{{46, -26}, {36, 36}},
             Case{{-40, 0}, {10, 19.333f}},  // the parts in between are stretched
             Case{{2, 26}, {22, 4}},
         }) {
        const auto texel = TexelAt(drawn, c.Place);
        ASSERT_TRUE(texel);
        EXPECT_NEAR(texel->x * 40, c.Texel.x, 0.5f);
        EXPECT_NEAR(texel->y * 40, c.Texel.y, 0.5f);
    }
    // The borders need 10 + 6 = 16 but have 8, so each is halved. The left one ends 5 from the
    // edge, at x = 1, and still shows texel 10 there.
    Place.Size = {8, 60};  // too narrow for both borders: they shrink in proportion
    EXPECT_NEAR(TexelAt(Draw(), {1, 0})->x * 40, 10, 1);
}

TEST_F(ImageTest, IsFilledToAPart) {
    Shown.Picture = &Frame;
    struct Case {
        FillMode Mode;
        float Fill;
        std::vector<Vector2> Seen, Unseen;
    };
    // A horizontal fill of 0.3 ends at -50 + 30 = -20, and one of 0.05 cuts through the left
    // border. Vertical begins at the bottom. Round goes clockwise from the top: a quarter is the
    // upper right, and 0.6 reaches a little into the lower left.
    for (const Case& c : {
             Case{FillMode::Horizontal, 0.3f, {{-48, 20}, {-21, -20}}, {{-19, 0}, {40, 0}}},
             Case{FillMode::Horizontal, 0.05f, {{-46, 0}}, {{-44, 0}}},
             Case{FillMode::Horizontal, 1e-9f, {}, {{-48, 0}}},
             Case{FillMode::Vertical, 0.5f, {{0, -1}, {40, -29}}, {{0, 1}}},
             Case{FillMode::Round, 0.25f, {{5, 5}, {45, 28}}, {{5, -5}, {-5, 5}}},
             Case{FillMode::Round, 0.6f, {{5, 5}, {5, -5}, {-1, -20}}, {{-20, 1}, {-5, 25}}},
             Case{FillMode::Round, 3, {{-5, 25}, {40, -20}}, {}},
             Case{FillMode::Vertical, -1, {}, {{0, 0}}},
         }) {
        Shown.Mode = c.Mode, Shown.Fill = c.Fill;
        const auto drawn = Draw();
        for (const Vector2 place : c.Seen)
            EXPECT_TRUE(TexelAt(drawn, place)) << c.Fill << ": " << place.x << " " << place.y;
        for (const Vector2 place : c.Unseen)
            EXPECT_FALSE(TexelAt(drawn, place)) << c.Fill << ": " << place.x << " " << place.y;
        // Values outside 0 to 1 are limited for drawing only; the field keeps what was set.
        EXPECT_EQ(Shown.Fill, c.Fill);
    }
}

TEST_F(ImageTest, TakesItsPicturesSize) {
    // Stretched anchors add the canvas to Size, so a Size of 40 alone would make 1960 by 1120.
    Place.AnchorMin = {0, 0}, Place.AnchorMax = {1, 1};
    Shown.Picture = &Frame;
    Shown.SetNativeSize();
    EXPECT_EQ(Place.Area().Width, 40);
    EXPECT_EQ(Place.Area().Height, 40);
}

}  // namespace
