/*
 * Checks the conversion of world positions to the screen and to a canvas, above all for points
 * behind the camera. There a plain perspective division would mirror the point to the opposite
 * side.
 */
#include <gtest/gtest.h>

#include "core/helpers/PositionConvertUtility.h"
#include "core/helpers/Utility.h"
#include "engine/render/Camera.h"
#include "engine/ui/RectTransform.h"
#include "support/GameWorld.h"

namespace Ashvane {
namespace {

using Engine::Vector2;

TEST(ScreenTest, APlaceBehindTheCameraStaysOnItsSide) {
    const GameWorld world;
    const Engine::Camera& camera = Engine::CreateObject("Camera").Add<Engine::Camera>();
    const float middle = PositionConvertUtility::WorldToScreenPointProjected(camera, {0, 0, 5}).x;
    EXPECT_GT(PositionConvertUtility::WorldToScreenPointProjected(camera, {1, 0, 5}).x, middle);
    EXPECT_GT(PositionConvertUtility::WorldToScreenPointProjected(camera, {1, 0, -5}).x, middle);
    EXPECT_LT(PositionConvertUtility::WorldToScreenPointProjected(camera, {-1, 0, -5}).x, middle);

    // The object takes over its transform when it is made, so the reference is kept before the
    // pointer is moved away.
    auto place = std::make_unique<Engine::RectTransform>();
    Engine::RectTransform& canvas = *place;
    canvas.Size = {800, 400};
    Engine::AddToScene(std::make_unique<Engine::SceneObject>("Canvas", std::move(place)));
    const Vector2 half{canvas.Area().Width / 2, canvas.Area().Height / 2};
    // Canvas positions count from the middle, so the edges lie at plus and minus half the size.
    EXPECT_EQ(Utility::GetCanvasPositionFromWorldPosition(camera, canvas, {0, 0, 5}), Vector2());
    const float height = std::tan(30 * Engine::DegreesToRadians) * 5;  // the upper edge of the view at a distance of 5
    EXPECT_NEAR(Utility::GetCanvasPositionFromWorldPosition(camera, canvas, {0, height, 5}).y, half.y, 0.01f);
    // A point straight behind is pushed out past the lower edge instead of landing in the middle,
    // where it would look visible.
    EXPECT_LT(Utility::GetCanvasPositionFromWorldPosition(camera, canvas, {0, 0, -5}).y, -half.y) << "behind it";
}

}  // namespace
}  // namespace Ashvane
