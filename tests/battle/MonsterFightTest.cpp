// Whole fights with the shipped behaviour trees.
#include <gtest/gtest.h>

#include "abilities/SkillDirector.h"
#include "battle/FightingGround.h"

namespace Ashvane {
namespace {

class MonsterFightTest : public testing::Test {
protected:
    static const auto& Monsters() { return SystemController::MonsterSpawnSystem->AllMonsters(); }
    static float Health(const Actor& actor) { return actor.Attribute().GetValue(AttributeType::CurrentHealth); }

    FightingGround m_Ground;
};

TEST_F(MonsterFightTest, EveryKindOfMonsterFindsAndHurtsTheHero) {
    using G = FightingGround;
    PlayerActor& hero = m_Ground.AddHero({});
    for (const int kind : {G::Husk, G::Slinger, G::Brute, G::Wisp, G::Lancer, G::Shade}) {
        m_Ground.AddMonster(kind, {8, 0, 4}, true);
        const float before = Health(hero);
        EXPECT_TRUE(m_Ground.RunUntil([&] { return Health(hero) < before; }, 60)) << kind;  // the monster strolls first
        SystemController::MonsterSpawnSystem->ClearAllMonster();
        hero.SetPosition({});
    }
}

TEST_F(MonsterFightTest, ASlingerThatHidesComesOutAgainToThrow) {
    m_Ground.AddPillar({0, 0, 5});
    PlayerActor& hero = m_Ground.AddHero({});
    m_Ground.AddMonster(FightingGround::Slinger, {0, 0, 3});
    for (int hit = 1; hit <= 4; hit++) {
        const float before = Health(hero);
        EXPECT_TRUE(m_Ground.RunUntil([&] { return Health(hero) < before; }, 12)) << hit;
    }
}

TEST_F(MonsterFightTest, NobodyStrikesAHeroWhoRises) {
    PlayerActor& hero = m_Ground.AddHero({});
    hero.AddTag(ActorTag::Unbeatable);
    MonsterActor& husk = m_Ground.AddMonster(FightingGround::Husk, {2, 0, 0});
    const auto strikes = [&] { return husk.SkillDirector().CurrentStage() != SkillStage::Invalid; };
    EXPECT_TRUE(m_Ground.RunUntil(strikes, 10));
    hero.ForceDie(false);
    hero.Relive();
    bool ended = false;
    hero.OnReBornEnd += Engine::BindClosure(m_Ground, [&] { ended = true; });
    EXPECT_TRUE(m_Ground.RunUntil([&] { return !strikes(); }, 2)) << "the blow that has begun";
    EXPECT_FALSE(m_Ground.RunUntil([&] { return ended || strikes(); }, 5) && !ended);
    EXPECT_TRUE(m_Ground.RunUntil(strikes, 5));
}

TEST_F(MonsterFightTest, TheWardenWaitsForHisEntranceAndHisShadesDieWithHim) {
    PlayerActor& hero = m_Ground.AddHero({-6, 0, 0});
    hero.AddTag(ActorTag::Unbeatable);
    MonsterActor& warden = m_Ground.AddMonster(FightingGround::Warden, {6, 0, 0});
    m_Ground.World.Run(5);
    EXPECT_NEAR(warden.Position().x, 6, 0.1f);
    warden.GetBehaviorTree().SendEvent("BossBorn");
    m_Ground.World.Run(3);
    EXPECT_NEAR(warden.Position().x, 6, 0.1f);
    warden.GetBehaviorTree().SendEvent("BossAction");
    EXPECT_TRUE(m_Ground.RunUntil([] { return Monsters().size() == 3; }, 40)) << "after five blows";
    m_Ground.World.Run(5);
    warden.ForceDie(false);
    EXPECT_TRUE(m_Ground.RunUntil([] { return Monsters().empty(); }, 3));
    EXPECT_EQ(SystemController::MonsterSpawnSystem->ExpectMonsterCount(), 0);
}

}  // namespace
}  // namespace Ashvane
