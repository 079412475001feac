/*
 * Checks lookups of navigation names and the choice of a random place on a mesh. The settings are
 * put to use first, since the lookups and the building of the mesh rest on them. A square floor is
 * then built into a mesh, and an agent asks for places within and out of reach.
 */
#include "core/helpers/NavMeshDefine.h"

#include <gtest/gtest.h>

#include "core/helpers/AIUtility.h"
#include "engine/assets/SceneChanges.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationSettings.h"
#include "engine/physics/BoxCollider.h"
#include "support/GameWorld.h"

namespace Ashvane {
namespace {

TEST(NavMeshDefineTest, ARandomPlaceLiesOnTheMeshWithinReach) {
    const GameWorld world;
    Engine::NavigationSettings settings;
    settings.Areas = {"Walkable", "Not Walkable", "Jump", "CanFly"};
    settings.Agents = {{.Name = "Humanoid"}, {.Name = "0.9", .Radius = 0.9f}};
    settings.Layers.Mask = 1;
    Engine::Navigation::Use(settings);
    // An area's position in the list is its layer: CanFly stands at 3, and 1 << 3 is 8. A name
    // that is not listed gives -1.
    EXPECT_EQ(NavMeshDefine::CanFly().Mask, 8);
    EXPECT_EQ(NavMeshDefine::Trap().Layer, -1);
    EXPECT_EQ(NavMeshDefine::GetAgentType("0.9"), Engine::Navigation::AgentTypeAt(1));
    EXPECT_EQ(NavMeshDefine::GetAgentType("Giant"), -1);

    Engine::SceneObject& floor = Engine::CreateObject("Floor");
    floor.Add<Engine::BoxCollider>().Size = {10, 0, 10};
    Engine::PerWorld<Engine::SceneChanges>().Standing.Raise(floor.Home());  // builds the navigation mesh
    Engine::SceneObject& object = Engine::CreateObject("Monster");
    object.Layer = 1;
    const auto& agent = object.Add<Engine::NavAgent>();
    // The reach of 1000 goes far beyond the floor, which ends 5 from its middle, so the place has
    // to be brought onto the mesh.
    const std::optional<Engine::Vector3> place = AIUtility::GetNavMeshRandomPos(agent, {0, 0}, 1000);
    ASSERT_TRUE(place);
    EXPECT_LT(std::abs(place->x), 5);
    EXPECT_LT(std::abs(place->z), 5);
    // The floor is 95 away, so there is no place to give.
    EXPECT_FALSE(AIUtility::GetNavMeshRandomPos(agent, {100, 0}, 1));
}

}  // namespace
}  // namespace Ashvane
