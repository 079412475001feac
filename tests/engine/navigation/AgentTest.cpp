/*
 * Tests agents that find their way across a room and round each other. A test places obstacles,
 * builds the room's mesh, adds agents and sends them off, then lets frames pass and compares where
 * they are. The obstacles have to come before Room::Build() and the agents after it. Arrival is
 * checked with exact equality, as agents end precisely on their destination.
 */
#include <gtest/gtest.h>

#include <limits>

#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Room.h"

using namespace Ashvane::Engine;

namespace {

constexpr float Endless = std::numeric_limits<float>::infinity();

class Agents : public testing::Test {
protected:
    // The object gets its place before the agent is added, so the agent starts there and not at
    // the origin.
    static NavAgent& AddAt(Vector3 position) {
        SceneObject& object = CreateObject("Monster");
        object.Layer = 1;
        object.GetTransform().SetPosition(position);
        return object.Add<NavAgent>();
    }
    static Vector3 PlaceOf(const NavAgent& agent) { return agent.GetTransform().Position(); }

    Room m_Room;
};

TEST_F(Agents, HaveAPathAsSoonAsTheirDestinationIsSet) {
    Room::AddPillar({});
    Room::Build();
    NavAgent& agent = AddAt({-5, 0, 0});
    EXPECT_FALSE(agent.HasPath());
    EXPECT_EQ(agent.RemainingDistance(), Endless);
    ASSERT_TRUE(agent.SetDestination({5, 0, 0}));
    EXPECT_TRUE(agent.HasPath());
    // The straight way is 10 long; the detour round the pillar adds about 0.3.
    EXPECT_NEAR(agent.RemainingDistance(), 10.3f, 0.2f);
    EXPECT_EQ(agent.Radius(), 0.5f);

    float nearest = Endless;
    for (int i = 0; i < 200; i++) {
        Room::Frames(1);
        // Distance from the pillar's centre, seen from above.
        nearest = std::min(nearest, std::hypot(PlaceOf(agent).x, PlaceOf(agent).z));
    }
    EXPECT_GT(nearest, 1.05f) << "round the pillar, not through it";
    EXPECT_EQ(PlaceOf(agent), (Vector3{5, 0, 0}));
    EXPECT_EQ(agent.RemainingDistance(), 0);
    // An agent that has arrived keeps its path, so HasPath doesn't tell whether it is still
    // walking.
    EXPECT_TRUE(agent.HasPath());
}

TEST_F(Agents, WalkEvenlyAndTurnTowardTheirMovement) {
    Room::Build();
    NavAgent& agent = AddAt({});
    agent.Speed = 2, agent.TurnSpeed = 180;
    agent.SetDestination({6, 0, 0});
    // 25 * 0.01 = 0.25 s, in which speed 2 covers 0.5 and 180 degrees a second make 45. The agent
    // walks on while it is still turning.
    Room::Frames(25, 0.01f);
    EXPECT_NEAR(PlaceOf(agent).x, 0.5f, 1e-4f);
    EXPECT_NEAR(ToEuler(agent.GetTransform().Rotation()).y, 45, 0.1f);
    // Stopping keeps the path: 6 - 0.5 = 5.5 remain, and the agent goes on once this is false
    // again.
    agent.Stopped = true;
    Room::Frames(50);
    EXPECT_NEAR(PlaceOf(agent).x, 0.5f, 1e-4f);
    EXPECT_NEAR(agent.RemainingDistance(), 5.5f, 1e-4f);
    agent.Stopped = false;
    Room::Frames(25);
    EXPECT_NEAR(PlaceOf(agent).x, 1.5f, 1e-4f);
}

TEST_F(Agents, GoOnFromWhereTheyWerePut) {
    Room::AddPillar({});
    Room::Build();
    NavAgent& agent = AddAt({-5, 0, 5});
    agent.SetDestination({5, 0, 0});
    // Moves the object without telling the agent, which has to measure from the new place: from z
    // 4 to z 0.
    agent.GetTransform().SetPosition({5, 0, 4});
    EXPECT_NEAR(agent.RemainingDistance(), 4, 0.01f);
    Room::Frames(100);
    EXPECT_EQ(PlaceOf(agent), (Vector3{5, 0, 0}));

    agent.GetTransform().SetPosition({-5, 0, 0.2f});
    agent.SetDestination({5, 0, 0.2f});
    agent.Move({0, 0, 5});  // past the pillar: the path around it isn't the shortest any more
    // Ends at x 5, z 5.2, which is 5 away from the destination at z 0.2.
    agent.Move({10, 0, 0});
    EXPECT_NEAR(agent.RemainingDistance(), 5, 0.01f);

    // x would become 25; the edge of the mesh holds the agent, and the height of 3 is dropped.
    agent.Move({20, 3, 0});
    EXPECT_NEAR(PlaceOf(agent).x, 9.5f, 0.16f) << "kept on the mesh";
    EXPECT_EQ(PlaceOf(agent).y, 0);
    // Far off the mesh, where no path can start.
    agent.GetTransform().SetPosition({0, 0, 40});
    EXPECT_FALSE(agent.SetDestination({}));
    EXPECT_EQ(agent.RemainingDistance(), Endless);
}

TEST_F(Agents, GoAsNearAsTheyCan) {
    // The wall reaches from z -10 to 10 and cuts the room in two.
    Room::AddBox({2, 1, 0}, {1, 2, 20});
    Room::Build();
    NavAgent& agent = AddAt({-5, 0, 0});
    agent.SetDestination({-5, 0, 11});
    EXPECT_NEAR(agent.Destination().z, 9.5f, 0.16f) << "the nearest point of the mesh";
    agent.SetDestination({5, 0, 0});
    // The wall's face is at x 1.5, and the agent's radius of 0.5 keeps its centre at 1.
    EXPECT_NEAR(agent.Destination().x, 1, 0.16f) << "behind the wall: where the straight way ends";
    EXPECT_TRUE(agent.HasPath());
    EXPECT_FALSE(agent.CanReach({5, 0, 0}));
    EXPECT_TRUE(agent.CanReach({-5, 0, 9}));
    // By now the agent stands at the wall and can't get any nearer, so the same order gives no
    // path.
    Room::Frames(200);
    agent.SetDestination({5, 0, 0});
    EXPECT_FALSE(agent.HasPath());
    EXPECT_EQ(agent.RemainingDistance(), Endless) << "no path is never an arrival";

    agent.SetEnabled(false);
    EXPECT_FALSE(agent.SetDestination({-5, 0, 0}));
}

TEST_F(Agents, GiveWayToThoseOfALowerNumber) {
    Room::Build();
    // They walk toward each other on one line, so one of them has to leave it.
    NavAgent &boss = AddAt({-4, 0, 0}), &servant = AddAt({4, 0, 0});
    boss.AvoidancePriority = 10;
    boss.SetDestination({4, 0, 0});
    servant.SetDestination({-4, 0, 0});
    float aside = 0, nearest = Endless;
    for (int i = 0; i < 250; i++) {
        Room::Frames(1);
        // Exactly 0: the boss doesn't swerve at all, the servant does all the avoiding.
        EXPECT_EQ(PlaceOf(boss).z, 0);
        aside = std::max(aside, std::abs(PlaceOf(servant).z));
        nearest = std::min(nearest, Distance(PlaceOf(boss), PlaceOf(servant)));
    }
    EXPECT_GT(aside, 0.8f);
    // Two radii of 0.5 make 1, so they may overlap only slightly.
    EXPECT_GT(nearest, 0.9f);
    EXPECT_EQ(PlaceOf(servant), (Vector3{-4, 0, 0}));
}

TEST_F(Agents, PushAsideStandingAgentsOfLesserPriority) {
    Room::Build();
    // The small offset settles the side to which the servant is pushed.
    NavAgent &boss = AddAt({-4, 0, 0}), &servant = AddAt({0, 0, 0.2f});
    boss.AvoidancePriority = 10;
    boss.SetDestination({4, 0, 0});
    // Being pushed doesn't count as walking, so it works at speed 0 too.
    servant.Stopped = true, servant.Speed = 0;
    Room::Frames(150);
    EXPECT_EQ(PlaceOf(boss), (Vector3{4, 0, 0}));
    EXPECT_GT(PlaceOf(servant).z, 0.8f);
}

TEST_F(Agents, PassAnAgentThatStandsAtABendOfTheirWay) {
    // The second round mirrors the scene, so the agents pass the bend once on each side.
    for (const float side : {1.0f, -1.0f}) {
        SceneObject& wall = Room::AddBox({0, 1, -5 * side}, {1, 2, 10});
        Room::Build();
        // The wall ends at z 0, and the stander is right beside that end, where the walker has to
        // turn.
        NavAgent &walker = AddAt({-4, 0, -4 * side}), &stander = AddAt({-0.95f, 0, 0.45f * side});
        walker.SetDestination({4, 0, -4 * side});
        Room::Frames(400);
        EXPECT_EQ(PlaceOf(walker), (Vector3{4, 0, -4 * side})) << "stands at " << PlaceOf(walker).x;
        // Removed at once, so that the next round builds its mesh without them.
        for (SceneObject* object : {&stander.Object(), &walker.Object(), &wall}) DestroyNow(*object);
    }
}

TEST_F(Agents, FindTheGapOnTheFarSideOfACrowd) {
    for (const bool wall : {false, true}) {  // on the side that the agents try first
        if (wall) Room::AddBox({2.7f, 1, 0}, {0.4f, 2, 8});
        Room::Build();
        std::vector<NavAgent*> crowd;
        // Five agents on an arc of radius 1.6 face the walker, who comes from 180 degrees.
        // Neighbours are 35 degrees apart, which is about 0.96 and less than the width of an
        // agent, so the way in is from behind.
        for (const float angle : {110, 145, 180, 215, 250}) {
            crowd.push_back(&AddAt(AngleAxis(angle, {0, 1, 0}) * Vector3{0, 0, 1.6f}));
        }
        NavAgent& walker = AddAt({0, 0, -6});
        walker.SetDestination({});
        Room::Frames(500);
        EXPECT_EQ(PlaceOf(walker), Vector3()) << "stands at " << PlaceOf(walker).x << ' ' << PlaceOf(walker).z;
        for (const NavAgent* agent : crowd) DestroyNow(agent->Object());
        DestroyNow(walker.Object());
    }
}

TEST_F(Agents, OfACrowdAllArrive) {
    Room::AddPillar({});
    Room::Build();
    std::vector<NavAgent*> crowd;
    for (int i = 0; i < 12; i++) {
        // 12 * 30 = 360, so the agents form a full circle and each one's destination is the place
        // opposite.
        const float angle = static_cast<float>(i) * 30;
        const Vector3 place = AngleAxis(angle, {0, 1, 0}) * Vector3{0, 0, 6};
        crowd.push_back(&AddAt(place));
        crowd.back()->SetDestination(-place);  // all agents want to cross the centre, where a pillar stands
    }
    float nearest = Endless;
    for (int i = 0; i < 1000; i++) {
        Room::Frames(1);
        for (std::size_t a = 0; a < crowd.size(); a++) {
            // With b below a, each pair is measured once and no agent against itself.
            for (std::size_t b = 0; b < a; b++) {
                nearest = std::min(nearest, Distance(PlaceOf(*crowd[a]), PlaceOf(*crowd[b])));
            }
        }
    }
    for (const NavAgent* agent : crowd) EXPECT_EQ(agent->RemainingDistance(), 0);
    EXPECT_GT(nearest, 0.6f) << "shoulders may touch, bodies don't pass through each other";
}

}  // namespace
