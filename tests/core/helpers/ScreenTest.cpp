#include <gtest/gtest.h>

#include "core/assets/SpritePackSystem.h"
#include "core/helpers/AIUtility.h"
#include "core/helpers/NavMeshDefine.h"
#include "core/helpers/PositionConvertUtility.h"
#include "core/helpers/RaycastHitPool.h"
#include "core/helpers/Utility.h"
#include "core/systems/SystemController.h"
#include "engine/assets/SceneChanges.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationSettings.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Camera.h"
#include "engine/render/Sprite.h"
#include "engine/ui/RectTransform.h"
#include "support/GameWorld.h"

namespace Ashvane {
namespace {

using Engine::Vector2;
using Engine::Vector3;

TEST(ScreenTest, APlaceBehindTheCameraStaysOnItsSide) {
    const GameWorld world;
    const Engine::Camera& camera = Engine::CreateObject("Camera").Add<Engine::Camera>();
    const float middle = PositionConvertUtility::WorldToScreenPointProjected(camera, {0, 0, 5}).x;
    EXPECT_GT(PositionConvertUtility::WorldToScreenPointProjected(camera, {1, 0, 5}).x, middle);
    EXPECT_GT(PositionConvertUtility::WorldToScreenPointProjected(camera, {1, 0, -5}).x, middle);
    EXPECT_LT(PositionConvertUtility::WorldToScreenPointProjected(camera, {-1, 0, -5}).x, middle);

    auto place = std::make_unique<Engine::RectTransform>();
    Engine::RectTransform& canvas = *place;
    canvas.Size = {800, 400};
    Engine::AddToScene(std::make_unique<Engine::SceneObject>("Canvas", std::move(place)));
    const Vector2 half{canvas.Area().Width / 2, canvas.Area().Height / 2};
    EXPECT_EQ(Utility::GetCanvasPositionFromWorldPosition(camera, canvas, {0, 0, 5}), Vector2());
    const float height = std::tan(30 * Engine::DegreesToRadians) * 5;  // of the upper edge, five ahead
    EXPECT_NEAR(Utility::GetCanvasPositionFromWorldPosition(camera, canvas, {0, height, 5}).y, half.y, 0.01f);
    EXPECT_LT(Utility::GetCanvasPositionFromWorldPosition(camera, canvas, {0, 0, -5}).y, -half.y) << "behind it";
}

TEST(ScreenTest, SpritesAreFoundByTheirNamesOnceTheyAreThere) {
    GameWorld world;
    SpritePackSystem& pack = *SystemController::SpritePackSystem;
    Engine::Sprite sprite;
    sprite.Name = "Zeus_symbol";
    EXPECT_EQ(pack.GetSprite("Zeus_symbol"), nullptr);
    pack.AddSprite(&sprite);
    EXPECT_EQ(pack.GetSprite("Zeus_symbol"), &sprite);
    EXPECT_EQ(pack.GetSprite("zeus_symbol"), nullptr);
}

TEST(ScreenTest, EachQueryGetsAClearedBufferOfItsOwn) {
    const GameWorld world;
    auto first = RaycastHitPool::TinyRaycastHit();
    const auto second = RaycastHitPool::TinyRaycastHit();
    EXPECT_NE(first.data(), second.data());
    first[2].Distance = 7;
    const Engine::Hit* const place = first.data();
    ArrayPoolRelease::Release(std::move(first));
    first = RaycastHitPool::TinyRaycastHit();
    EXPECT_EQ(first.data(), place);
    EXPECT_EQ(first[2].Distance, 0);
    EXPECT_EQ(RaycastHitPool::LargeOverlay().size(), 32u);
}

TEST(ScreenTest, ARandomPlaceLiesOnTheMeshWithinReach) {
    const GameWorld world;
    Engine::NavigationSettings settings;
    settings.Areas = {"Walkable", "Not Walkable", "Jump", "CanFly"};
    settings.Agents = {{.Name = "Humanoid"}, {.Name = "0.9", .Radius = 0.9f}};
    settings.Layers.Mask = 1;
    Engine::Navigation::Use(settings);
    EXPECT_EQ(NavMeshDefine::CanFly().Mask, 8);
    EXPECT_EQ(NavMeshDefine::Trap().Layer, -1);
    EXPECT_EQ(NavMeshDefine::GetAgentType("0.9"), Engine::Navigation::AgentTypeAt(1));
    EXPECT_EQ(NavMeshDefine::GetAgentType("Giant"), -1);

    Engine::SceneObject& floor = Engine::CreateObject("Floor");
    floor.Add<Engine::BoxCollider>().Size = {10, 0, 10};
    Engine::PerWorld<Engine::SceneChanges>().Standing.Raise(floor.Home());  // which builds the mesh
    Engine::SceneObject& object = Engine::CreateObject("Monster");
    object.Layer = 1;
    const auto& agent = object.Add<Engine::NavAgent>();
    const std::optional<Vector3> place = AIUtility::GetNavMeshRandomPos(agent, {0, 0}, 1000);
    ASSERT_TRUE(place);
    EXPECT_LT(std::abs(place->x), 5);
    EXPECT_LT(std::abs(place->z), 5);
    EXPECT_FALSE(AIUtility::GetNavMeshRandomPos(agent, {100, 0}, 1));
}

}  // namespace
}  // namespace Ashvane
