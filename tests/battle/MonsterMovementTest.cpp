// How monsters stroll, notice, hide and guard.
#include <gtest/gtest.h>

#include "battle/FightingGround.h"
#include "combat/DamageSystem.h"
#include "combat/damage/Fighters.h"
#include "core/helpers/MathematicUtility.h"
#include "engine/navigation/NavAgent.h"

namespace Ashvane {
namespace {

using Engine::Vector3;

class MonsterMovementTest : public testing::Test {
protected:
    static constexpr int Husk = FightingGround::Husk, Slinger = FightingGround::Slinger, Brute = FightingGround::Brute;

    void Try(MonsterActor& monster, const std::string& tasks) { m_Ground.Try(monster, tasks); }
    static int Ended(const MonsterActor& monster) { return FightingGround::Ended(monster); }
    bool Succeeds(const MonsterActor& monster, float seconds) { return m_Ground.Succeeds(monster, seconds); }
    bool Fails(const MonsterActor& monster, float seconds) { return m_Ground.Fails(monster, seconds); }
    static float Way(const Actor& a, Vector3 b) { return MathematicUtility::GroundDistance(a.Position(), b); }
    void Strike(MonsterActor& monster) { DamageSystem::ApplyDamage(m_Trap, monster, {.Damage = 1}); }

    FightingGround m_Ground;
    TestMaker m_Trap;
};

// The rows of Husk and Brute: both stroll within 3 to 4 metres, see the hero from 9 and 8 metres, and call partners
// within 8 and 6.
TEST_F(MonsterMovementTest, AStrollingMonsterNoticesTheHeroAndCallsItsPartners) {
    PlayerActor& hero = m_Ground.AddHero({-18, 0, 0});
    MonsterActor &husk = m_Ground.AddMonster(Husk, {0, 0, 0}, true),
                 &partner = m_Ground.AddMonster(Husk, {5, 0, 0}, true),
                 &stranger = m_Ground.AddMonster(Husk, {18, 0, 0}, true);
    float farthest = 0;
    for (int i = 0; i < 400; i++) {
        m_Ground.World.Frame();
        farthest = std::max(farthest, Way(husk, {}));
    }
    EXPECT_GT(farthest, 0.5f);
    EXPECT_LE(farthest, 4.1f);
    const auto fights = [&](const MonsterActor& monster) { return Way(monster, hero.Position()) < 3; };
    hero.SetPosition({-8, 0, 0});
    EXPECT_TRUE(m_Ground.RunUntil([&] { return fights(husk) && fights(partner); }, 8));
    EXPECT_LE(Way(stranger, {18, 0, 0}), 4.1f);
}

TEST_F(MonsterMovementTest, AStrollingMonsterThatIsHurtJoinsTheFight) {
    for (const bool elite : {false, true}) {
        for (const int kind : {Husk, Brute}) {  // hits don't interrupt a Brute or a shielded monster
            MonsterActor& monster = m_Ground.AddMonster(kind, {}, true, elite);
            PlayerActor& hero = m_Ground.AddHero({-18, 0, 0});
            m_Ground.World.Run(2);
            Strike(monster);
            EXPECT_TRUE(m_Ground.RunUntil([&] { return Way(monster, hero.Position()) < 4; }, 12)) << kind << elite;
            SystemController::MonsterSpawnSystem->ClearAllMonster();
        }
    }
}

TEST_F(MonsterMovementTest, MonstersHideBehindPillarsButNotBehindWalls) {
    m_Ground.AddPillar({5, 0, 0});
    m_Ground.AddWall({0, 1.5f, 19.9f});  // at the edge of the floor: there is no ground behind it
    PlayerActor& hero = m_Ground.AddHero({-6, 0, 0});
    MonsterActor& slinger = m_Ground.AddMonster(Slinger, {2, 0, 17});
    Try(slinger, R"({ "kind": "FindObstacle", "NavAgent": "$NavAgent" })");
    EXPECT_TRUE(Fails(slinger, 1)) << "the pillar is too far off";
    slinger.SetPosition({2, 0, 4});
    Try(slinger, R"({ "kind": "FindObstacle", "NavAgent": "$NavAgent" })");
    EXPECT_TRUE(Succeeds(slinger, 5));
    EXPECT_LT(Way(slinger, {6, 0, 0}), 0.8f);
    EXPECT_NEAR(hero.Position().x, -6, 0.01f);
}

TEST_F(MonsterMovementTest, AMonsterStepsBackAfterAHit) {
    m_Ground.AddHero({-3, 0, 0});
    MonsterActor& slinger = m_Ground.AddMonster(Slinger, {0, 0, 0});
    Try(slinger, R"({ "kind": "Set", "variable": "$Flag", "value": true },
        { "kind": "Retreat", "NavAgent": "$NavAgent", "AttackPosition": "$Place", "Hited": "$Flag" })");
    EXPECT_TRUE(Succeeds(slinger, 5));
    EXPECT_LE(Way(slinger, {4, 0, 0}), 1.05f);
}

TEST_F(MonsterMovementTest, AGuardStaysWithItsActorUntilTheHeroComesNear) {
    PlayerActor& hero = m_Ground.AddHero({-15, 0, 0});
    MonsterActor &guard = m_Ground.AddMonster(Husk, {8, 0, 8}), &lord = m_Ground.AddMonster(Brute, {0, 0, 0});
    Try(lord, R"({ "kind": "Idle", "Forever": true })");
    Try(guard,
        R"({ "kind": "BackToActor", "NavAgent": "$NavAgent", "CenterActor": "$Other", "MinRange": 2, "Range": 3 },
        { "kind": "ProtectActor", "NavAgent": "$NavAgent", "CenterActor": "$Other", "Range": 4, "AttackRange": 5 })");
    guard.GetBehaviorTree().Variables().Set("Other", &lord);
    EXPECT_TRUE(m_Ground.RunUntil([&] { return Way(guard, {}) < 3.6f; }, 5));
    m_Ground.World.Run(6);
    EXPECT_LT(Way(guard, {}), 4.6f);
    EXPECT_EQ(Ended(guard), 0);
    hero.SetPosition({-3, 0, 0});
    EXPECT_TRUE(Succeeds(guard, 5));

    Try(guard, R"({ "kind": "ProtectActor", "NavAgent": "$NavAgent", "CenterActor": "$Other", "Range": 4 })");
    m_Ground.World.Frames(2);
    EXPECT_EQ(Ended(guard), 1) << "there is nobody to guard";
}

TEST_F(MonsterMovementTest, MonstersTurnToTheirTargetAndRunTheGivenDistance) {
    PlayerActor& hero = m_Ground.AddHero({0, 0, 8});
    MonsterActor& husk = m_Ground.AddMonster(Husk, {});
    husk.SetRotation(Engine::FromEuler({0, 90, 0}));
    Try(husk, R"({ "kind": "RotateToTarget", "RotateSpeed": 90 })");
    m_Ground.World.Run(0.5f);
    EXPECT_EQ(Ended(husk), 0);
    EXPECT_TRUE(Succeeds(husk, 0.6f));
    EXPECT_LT(Angle(husk.Forward(), {0, 0, 1}), 5);
    for (const float side : {-1e-4f, 0.0f, 1e-4f, 0.1f}) {  // north, where the yaw wraps around
        hero.SetPosition({side, 0, 8});
        husk.SetRotation(Engine::FromEuler({0, 357, 0}));
        Try(husk, R"({ "kind": "RotateToTarget", "RotateSpeed": 90 })");
        EXPECT_TRUE(Succeeds(husk, 0.2f)) << side;
    }

    husk.SetRotation(Engine::FromEuler({0, 90, 0}));
    Try(husk, R"({ "kind": "StraightMove", "NavAgent": "$NavAgent", "RandomMoveMin": 4, "RandomMoveMax": 4 })");
    EXPECT_TRUE(Succeeds(husk, 2));
    EXPECT_NEAR(husk.Position().x, 4, 0.3f);
    husk.SetPosition({18, 0, 0});
    Try(husk, R"({ "kind": "StraightMove", "NavAgent": "$NavAgent", "RandomMoveMin": 4, "RandomMoveMax": 4 })");
    EXPECT_TRUE(Fails(husk, 2)) << "the floor ends before";

    hero.SetRotation(Engine::FromEuler({0, 180, 0}));
    husk.SetRotation(Engine::FromEuler({0, 0, 0}));
    Try(husk, R"({ "kind": "FindTarget", "Target": "$Other" },
        { "kind": "RotateToTargetLimit", "Target": "$Other", "DurationTime": 0.5, "MaxAngle": 90 })");
    EXPECT_TRUE(Succeeds(husk, 1));
    EXPECT_NEAR(Angle(husk.Forward(), {0, 0, 1}), 90, 5) << "the time was too short for more";

    husk.SetRotation(Engine::FromEuler({0, 0, 0}));
    Try(husk, R"({ "kind": "FindTarget", "Target": "$Other" },
        { "kind": "RotateToTargetLimit", "Target": "$Other", "DurationTime": 0, "MaxAngle": 45 })");
    EXPECT_TRUE(Succeeds(husk, 0.2f));
    EXPECT_NEAR(Angle(husk.Forward(), {0, 0, 1}), 45, 0.1f) << "without time, at once";
}

TEST_F(MonsterMovementTest, ArrivalCanBeCheckedInMetresAndInSeconds) {
    MonsterActor& husk = m_Ground.AddMonster(FightingGround::Husk, {});
    const auto holds = [&](const char* condition) {
        m_Ground.Try(husk, condition);
        husk.Object().Get<Engine::NavAgent>()->SetDestination({6, 0, 0});
        return m_Ground.Succeeds(husk, 0.1f);
    };
    EXPECT_FALSE(holds(R"({ "kind": "CheckArrived", "ArriveDistance": 4 })"));
    EXPECT_TRUE(holds(R"({ "kind": "CheckArrived", "ArriveDistance": 7 })"));
    EXPECT_FALSE(holds(R"({ "kind": "CheckArrivedByTime", "LeftTime": 1 })")) << "at 3.2 metres per second";
    EXPECT_TRUE(holds(R"({ "kind": "CheckArrivedByTime", "LeftTime": 2 })"));
}

}  // namespace
}  // namespace Ashvane
