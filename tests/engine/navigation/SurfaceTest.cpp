/*
 * Checks what the navigation mesh answers about points, paths, rays, areas and triangles. The
 * fixture holds a fresh Room for each test; a test adds obstacles, calls Room::Build and then asks
 * Navigation, whose answers depend on the objects present at that build. Expected places follow
 * from the sizes of the boxes and the radius of the agent type. The NoSurface tests stand apart
 * from the fixture because they need worlds that end up with no mesh.
 */
#include <gmock/gmock.h>

#include <limits>

#include "engine/navigation/Room.h"
#include "support/Shortages.h"

using namespace Ashvane::Engine;

namespace {

// The numbers are positions in the list of agents that Room sets: 0 has a radius of 0.5 m, 1 a
// radius of 1 m.
constexpr NavFilter Small{0}, Large{1};

class Surface : public testing::Test {
protected:
    static void ExpectNear(std::optional<Vector3> point, Vector3 place, float tolerance = 0.16f) {
        // A failed ASSERT leaves just this helper, which protects the dereference below; the
        // calling test goes on.
        ASSERT_TRUE(point);
        EXPECT_LT(Distance(*point, place), tolerance) << point->x << ' ' << point->y << ' ' << point->z;
    }
    static float LengthOf(const std::vector<Vector3>& path) {
        float length = 0;
        for (std::size_t i = 1; i < path.size(); i++) length += Distance(path[i - 1], path[i]);
        return length;
    }
    Room m_Room;
};

TEST_F(Surface, KeepsEachTypeItsRadiusFromEdgesAndWalls) {
    // The wall fills x from 4.5 to 5.5 over the whole depth of the floor.
    Room::AddBox({5, 1, 0}, {1, 2, 20});
    Room::Build();
    // The floor ends at x = -10, so the mesh begins at -10 + 0.5 = -9.5 for Small and at -10 + 1 =
    // -9 for Large. From -12 that is 2.5 m away for Small: within reach of 5, but not of the 2
    // tried below.
    ExpectNear(Navigation::Sample({-12, 0, 0}, 5, Small), {-9.5f, 0, 0});
    ExpectNear(Navigation::Sample({-12, 0, 0}, 5, Large), {-9, 0, 0});
    ExpectNear(Navigation::Sample({4.4f, 0, 0}, 1, Small), {4, 0, 0});
    EXPECT_FALSE(Navigation::Sample({-12, 0, 0}, 2, Small));
    EXPECT_FALSE(Navigation::Sample({0, 3, 0}, 2, Small)) << "the distance counts upward too";
    const auto point = Navigation::Sample({1, 0.3f, 2}, 1, Small);
    ASSERT_TRUE(point);
    EXPECT_EQ(point->y, 0) << "the floor's own height";
    EXPECT_FLOAT_EQ(point->x, 1);
}

TEST_F(Surface, LeadsRoundPillarsAndAlongStraightWays) {
    Room::AddPillar({0, 0, 0});
    Room::Build();
    // The pillar's 0.66 m and the agent's 0.5 m keep corners about 1.16 m from the middle, so the
    // check for more than 1 m leaves some room for the mesh's coarseness. The straight way would
    // be 10 m, and the detour may add at most 0.6 m.
    const auto path = Navigation::Path({-5, 0, 0}, {5, 0, 0}, Small);
    ASSERT_TRUE(path);
    EXPECT_GT(path->size(), 2u);
    EXPECT_LT(LengthOf(*path), 10.6f);
    for (const Vector3& corner : *path) EXPECT_GT(std::hypot(corner.x, corner.z), 1.0f);
    // At z = 3 the pillar is not in the way, so the path has nothing but its start and its end.
    EXPECT_THAT(*Navigation::Path({-5, 0, 3}, {5, 0, 3}, Small), testing::SizeIs(2));
}

TEST_F(Surface, GivesCompletePathsOnly) {
    // The wall reaches from edge to edge and splits the floor in two. A goal behind it, or one off
    // the floor at z = 30, gives no path at all instead of a way to the nearest reachable point.
    Room::AddBox({0, 1, 0}, {1, 2, 20});
    Room::Build();
    EXPECT_FALSE(Navigation::Path({-5, 0, 0}, {5, 0, 0}, Small));
    EXPECT_FALSE(Navigation::Path({-5, 0, 0}, {-5, 0, 30}, Small));
    EXPECT_TRUE(Navigation::Path({-5, 0, 0}, {-5, 0, 9}, Small));
}

TEST_F(Surface, StopsRaysAtItsEdges) {
    Room::AddBox({5, 1, 0}, {1, 2, 20});
    Room::Build();
    // The wall begins at x = 4.5 and the agent's radius takes off 0.5, so the ray ends 4 m from
    // its start.
    const NavRay stopped = Navigation::Raycast({0, 0, 1}, {8, 0, 1});
    EXPECT_TRUE(stopped.Stopped);
    EXPECT_NEAR(stopped.Distance, 4, 0.16f);
    ExpectNear(stopped.Position, {4, 0, 1});
    const NavRay free = Navigation::Raycast({0, 0, 1}, {3, 0, 1});
    EXPECT_FALSE(free.Stopped);
    EXPECT_FLOAT_EQ(free.Distance, 3);
    EXPECT_EQ(free.Position, (Vector3{3, 0, 1}));
    EXPECT_TRUE(Navigation::Raycast({0, 0, 40}, {3, 0, 1}).Stopped) << "it begins off the mesh";
}

TEST_F(Surface, KnowsAreasAndTypes) {
    // Both boxes rise just 0.05 m above the floor, so what changes here is the area and not
    // whether the place can be climbed.
    Room::AddBox({5, 0, 5}, {4, 0.1f, 4}, "Trap");
    Room::AddBox({-5, 0, -5}, {4, 0.1f, 4}, "Not Walkable");
    Room::Build();
    EXPECT_EQ(Navigation::Area("Trap"), 2);
    EXPECT_EQ(Navigation::Area("Lava"), -1);
    EXPECT_EQ(Navigation::AgentTypeCount(), 2);
    EXPECT_EQ(Navigation::AgentTypeName(Navigation::AgentTypeAt(1)), "Large");
    EXPECT_EQ(Navigation::AgentTypeAt(2), -1);
    EXPECT_TRUE(Navigation::Sample({5, 0, 5}, 0.5f, Small));
    // Trap is area 2, which this mask leaves out, and the sampling distance is too short to reach
    // the floor beside the box.
    EXPECT_FALSE(Navigation::Sample({5, 0, 5}, 0.5f, {.AgentType = 0, .AreaMask = LayerMask(0)}));
    EXPECT_FALSE(Navigation::Sample({-5, 0, -5}, 0.5f, Small));
    EXPECT_TRUE(Navigation::Sample({5, 0, 5}, 0.5f, {.AgentType = 7})) << "an unknown type uses the first mesh";
}

TEST_F(Surface, ClimbsRampsAndStepsButNotLedges) {
    SceneObject& ramp = Room::AddBox({0, 0, 0}, {6, 0.2f, 4});
    ramp.GetTransform().SetPose({2.8f, 0.9f, 0}, AngleAxis(20, {0, 0, 1}));  // up to 2 m
    // The platform's top is at 1 + 2 / 2 = 2 m and its near side at x = 5.3. The ramp's upper end
    // reaches past that to about x = 5.6, so the two overlap without a gap.
    Room::AddBox({7.5f, 1, 0}, {4.4f, 2, 4});
    Room::AddBox({-5, 0.1f, 5}, {4, 0.2f, 4});
    Room::Build();
    const auto path = Navigation::Path({-5, 0, 0}, {8, 2, 0}, Small);
    ASSERT_TRUE(path);
    EXPECT_FLOAT_EQ(path->back().y, 2);
    // The way covers 13 m horizontally, from x = -5 to 8, and the climb makes it longer.
    EXPECT_GT(LengthOf(*path), 13);
    const auto step = Navigation::Sample({-5, 0.2f, 5}, 0.1f, Small);
    ASSERT_TRUE(step);
    EXPECT_FLOAT_EQ(step->y, 0.2f);
    EXPECT_TRUE(Navigation::Path({-5, 0, 0}, {-5, 0.2f, 5}, Small));
    // The ray leaves the platform at its side, where the floor lies 2 m lower, and has to stop at
    // that ledge.
    EXPECT_TRUE(Navigation::Raycast({8, 2, 0}, {8, 0, 8}).Stopped);
}

TEST_F(Surface, BelongsToTheLatestSceneAlsoWhenAnEarlierOneComesBack) {
    // Each call builds again before asking, so the answer reflects the wall's state at that
    // moment: absent, present, then inactive.
    const auto isOpen = [] {
        Room::Build();
        return Navigation::Path({-5, 0, 0}, {5, 0, 0}, Small).has_value();
    };
    EXPECT_TRUE(isOpen());
    SceneObject& wall = Room::AddBox({0, 1, 0}, {1, 2, 20});
    EXPECT_FALSE(isOpen());
    wall.SetActive(false);
    EXPECT_TRUE(isOpen());
}

TEST_F(Surface, HasNoMeshInsideWideWalls) {
    // The block covers 4 m to each side of the origin and is 6 m high, so neither the floor around
    // it nor its roof is within the 2 m searched. A hit could only come from a mesh inside the
    // block.
    Room::AddBox({0, 3, 0}, {8, 6, 8});
    Room::Build();
    EXPECT_FALSE(Navigation::Sample({0, 0, 0}, 2, Small));
}

TEST_F(Surface, IsMadeAlsoWithoutAThread) {
    // The shortage has to last through Build, which must still give a usable mesh.
    const NoThreadLeft shortage;
    Room::Build();
    EXPECT_TRUE(Navigation::Path({-5, 0, 0}, {5, 0, 0}, Large));
}

TEST_F(Surface, GivesItsTriangles) {
    Room::Build();
    std::vector<Vector3> vertices;
    std::vector<int> indices;
    Navigation::Triangles(vertices, indices);
    float area = 0;
    for (std::size_t i = 0; i + 2 < indices.size(); i += 3) {
        const Vector3 corner = vertices.at(indices[i]);
        // Half the length of the cross product of two edges is a triangle's area. The sum should
        // be near 19 * 19 = 361, because a radius of 0.5 m is taken off both ends of each 20 m
        // side.
        area += Length(Cross(vertices.at(indices[i + 1]) - corner, vertices.at(indices[i + 2]) - corner)) / 2;
    }
    EXPECT_NEAR(area, 19 * 19, 5);
}

TEST(NoSurface, IsMadeOfWorldsThatAreTooWide) {
    for (const float width : {1200.0f, 1e9f, std::numeric_limits<float>::infinity()}) {
        // Each width gets a world of its own, so an earlier box cannot affect the next case. The
        // normal floor is there too, yet one box that is too wide leaves even the origin without a
        // mesh.
        Room room;
        Room::AddBox({0, -0.5f, 0}, {width, 1, 20});
        Room::Build();
        EXPECT_FALSE(Navigation::Sample({}, 1, Small)) << width;
    }
}

TEST(NoSurface, AnswersWithoutAnyMesh) {
    // This world has neither settings nor a floor. Queries must still return: points and paths
    // come back empty, a ray counts as stopped, and no triangles are added.
    const WorldState world;
    std::vector<Vector3> vertices;
    std::vector<int> indices;
    EXPECT_FALSE(Navigation::Sample({}, 1, Small));
    EXPECT_FALSE(Navigation::Path({}, {1, 0, 0}, Small));
    EXPECT_TRUE(Navigation::Raycast({}, {1, 0, 0}).Stopped);
    Navigation::Triangles(vertices, indices);
    EXPECT_TRUE(indices.empty());
}

}  // namespace
