#include <gtest/gtest.h>

#include "battle/FightingGround.h"
#include "combat/DamageSystem.h"
#include "effects/VFXInstance.h"
#include "engine/scene/Objects.h"
#include "levels/traps/TrapBase.h"

namespace Ashvane {
namespace {

class TrapsTest : public testing::Test, public Engine::Tracked {
protected:
    TrapBase& AddTrap(const char* name) {
        AddressableUtility::GetGameObject(name, Engine::Bind<&TrapsTest::Keep>(*this));
        EXPECT_TRUE(m_Ground.RunUntil([&] { return bool(m_Trap); }, 1)) << name;
        return *m_Trap;
    }
    void Keep(Engine::SceneObject* object) {
        ASSERT_NE(object, nullptr);
        m_Trap = object->Get<TrapBase>();
    }
    bool LosesHealth(Actor& actor, float seconds) {
        const float before = actor.Attribute().GetValue(AttributeType::CurrentHealth);
        return m_Ground.RunUntil([&] { return actor.Attribute().GetValue(AttributeType::CurrentHealth) < before; },
                                 seconds);
    }

    static bool IsReachShown() {  // of a bomb
        bool found = false;
        Engine::ForEachComponent([&](Engine::Component& component) {
            found |= dynamic_cast<VFXInstance*>(&component) != nullptr && component.Object().Name == "EF_Warn_Bomb";
        });
        return found;
    }

    FightingGround m_Ground;
    Engine::Ref<TrapBase> m_Trap;
};

TEST_F(TrapsTest, NeedlesStrikeOncePerStayAndSpareAHeroWhoLeavesInTime) {
    PlayerActor& hero = m_Ground.AddHero({6, 0, 0});
    TrapBase& trap = AddTrap("NeedleTrap");
    hero.SetPosition({});
    EXPECT_TRUE(m_Ground.RunUntil([&] { return trap.IsTrapTriggered(); }, 0.2f));
    hero.SetPosition({6, 0, 0});
    EXPECT_TRUE(m_Ground.RunUntil([&] { return !trap.IsTrapTriggered(); }, 0.2f));
    EXPECT_FALSE(LosesHealth(hero, 1));
    hero.SetPosition({});
    EXPECT_TRUE(LosesHealth(hero, 1));
    EXPECT_FALSE(LosesHealth(hero, 3)) << "once, until he has left the plate";
    hero.SetPosition({6, 0, 0});
    EXPECT_TRUE(m_Ground.RunUntil([&] { return !trap.IsTrapTriggered(); }, 0.2f));
    hero.SetPosition({});
    EXPECT_TRUE(LosesHealth(hero, 1)) << "each time the hero comes back";
    hero.SetPosition({6, 0, 0});
    m_Ground.RunUntil([&] { return !trap.IsTrapTriggered(); }, 0.2f);
    EventDispatcher<GameEvent::LevelCompleted>::Invoke({});
    hero.SetPosition({});
    EXPECT_FALSE(LosesHealth(hero, 1)) << "the room is cleared";
}

TEST_F(TrapsTest, ATrapThatRunsWhenTheRoomIsClearedSparesWhoeverHasLeft) {
    PlayerActor& hero = m_Ground.AddHero({6, 0, 0});
    const TrapBase& trap = AddTrap("NeedleTrap");
    EXPECT_TRUE(m_Ground.RunUntil([&] { return !hero.HasAnyTag(ActorTag::Birth); }, 3));
    hero.SetPosition({});
    EXPECT_TRUE(m_Ground.RunUntil([&] { return trap.IsTrapTriggered(); }, 0.2f));
    EventDispatcher<GameEvent::LevelCompleted>::Invoke({});
    hero.SetPosition({6, 0, 0});
    EXPECT_FALSE(LosesHealth(hero, 2));
}

TEST_F(TrapsTest, NeedlesWithoutAnyWaitStrikeAtOnce) {
    PlayerActor& hero = m_Ground.AddHero({6, 0, 0});
    const TrapBase& trap = AddTrap("NeedleTrap");
    trap.TrapData->TriggerDuration = trap.TrapData->DamageDelay = trap.TrapData->ColdDown = 0;
    EXPECT_TRUE(m_Ground.RunUntil([&] { return !hero.HasAnyTag(ActorTag::Birth); }, 3));
    for (int time = 0; time < 2; time++) {
        hero.SetPosition({});
        EXPECT_TRUE(LosesHealth(hero, 0.2f)) << time;
        hero.SetPosition({6, 0, 0});
        m_Ground.World.Run(0.3f);
    }
}

TEST_F(TrapsTest, NeedlesRestAfterAStrike) {
    PlayerActor& hero = m_Ground.AddHero({6, 0, 0});
    TrapBase& trap = AddTrap("NeedleTrap");
    trap.TrapData->ColdDown = 3;
    EXPECT_TRUE(m_Ground.RunUntil([&] { return !hero.HasAnyTag(ActorTag::Birth); }, 3));
    hero.SetPosition({});
    EXPECT_TRUE(LosesHealth(hero, 2));
    hero.SetPosition({6, 0, 0});
    EXPECT_TRUE(m_Ground.RunUntil([&] { return !trap.IsTrapTriggered(); }, 0.2f));
    hero.SetPosition({});
    EXPECT_FALSE(LosesHealth(hero, 2.5f));
}

TEST_F(TrapsTest, NeedlesStrikeAfterTheirDelayWithDifferentDamageToHeroAndMonsters) {
    PlayerActor& hero = m_Ground.AddHero({6, 0, 0});
    TrapBase& trap = AddTrap("NeedleTrap");
    trap.TrapData->TriggerDuration = 0.6f, trap.TrapData->DamageDelay = 0.4f;
    trap.TrapData->DamageToPlayer = 7, trap.TrapData->DamageToMonster = 5;
    MonsterActor& husk = m_Ground.AddMonster(FightingGround::Husk, {6, 0, 3});
    m_Ground.Try(husk, R"({ "kind": "Idle", "Forever": true })");
    EXPECT_TRUE(m_Ground.RunUntil([&] { return !hero.HasAnyTag(ActorTag::Birth); }, 3));
    const auto health = [](const Actor& actor) { return actor.Attribute().GetValue(AttributeType::CurrentHealth); };
    const float heroBefore = health(hero), huskBefore = health(husk);
    hero.SetPosition({-0.5f, 0, 0});
    husk.SetPosition({0.5f, 0, 0});
    EXPECT_FALSE(LosesHealth(hero, 0.9f));
    EXPECT_TRUE(LosesHealth(hero, 0.3f));
    EXPECT_EQ(heroBefore - health(hero), 7);
    EXPECT_EQ(huskBefore - health(husk), 5);
}

TEST_F(TrapsTest, NeedlesHitOnlyTargetsThatAreThereWhenTheyStrike) {
    PlayerActor& hero = m_Ground.AddHero({6, 0, 0});
    TrapBase& trap = AddTrap("NeedleTrap");
    trap.TrapData->TriggerDuration = 0.2f, trap.TrapData->DamageDelay = 0.6f;
    MonsterActor& husk = m_Ground.AddMonster(FightingGround::Husk, {6, 0, 3});
    m_Ground.Try(husk, R"({ "kind": "Idle", "Forever": true })");
    EXPECT_TRUE(m_Ground.RunUntil([&] { return !hero.HasAnyTag(ActorTag::Birth); }, 3));
    const float before = hero.Attribute().GetValue(AttributeType::CurrentHealth);
    hero.SetPosition({-0.5f, 0, 0});
    husk.SetPosition({0.5f, 0, 0});
    m_Ground.World.Run(0.5f);
    hero.SetPosition({6, 0, 0});
    EXPECT_TRUE(LosesHealth(husk, 1));
    EXPECT_EQ(hero.Attribute().GetValue(AttributeType::CurrentHealth), before);
}

TEST_F(TrapsTest, AMonsterThatDiesOnThePlateFreesIt) {
    PlayerActor& hero = m_Ground.AddHero({6, 0, 0});
    const TrapBase& trap = AddTrap("NeedleTrap");
    MonsterActor& husk = m_Ground.AddMonster(FightingGround::Husk, {});
    m_Ground.Try(husk, R"({ "kind": "Idle", "Forever": true })");
    EXPECT_TRUE(m_Ground.RunUntil([&] { return trap.IsTrapTriggered(); }, 0.5f));
    husk.ForceDie(false);
    EXPECT_FALSE(trap.IsTrapTriggered());
    EXPECT_TRUE(m_Ground.RunUntil([&] { return !hero.HasAnyTag(ActorTag::Birth); }, 3));
    hero.SetPosition({});
    EXPECT_TRUE(LosesHealth(hero, 2));
}

TEST_F(TrapsTest, FlyingMonstersDontTriggerTraps) {
    for (const char* const name : {"NeedleTrap", "DartTrap"}) {
        SCOPED_TRACE(name);
        TrapBase& trap = AddTrap(name);
        const auto isSetOffBy = [&](int id) {
            MonsterActor& monster = m_Ground.AddMonster(id, {});
            m_Ground.Try(monster, R"({ "kind": "Idle", "Forever": true })");
            const bool isTriggered = m_Ground.RunUntil([&] { return trap.IsTrapTriggered(); }, 0.5f);
            Engine::Destroy(monster.Object());
            return isTriggered;
        };
        EXPECT_FALSE(isSetOffBy(FightingGround::Wisp));
        EXPECT_TRUE(isSetOffBy(FightingGround::Husk));
        Engine::Destroy(trap.Object());
        m_Ground.World.Frame();
    }
}

TEST_F(TrapsTest, DartsHitAHeroWhoStepsOnTheirPlate) {
    PlayerActor& hero = m_Ground.AddHero({6, 0, 0});
    AddTrap("DartTrap");
    EXPECT_TRUE(m_Ground.RunUntil([&] { return !hero.HasAnyTag(ActorTag::Birth); }, 3));
    hero.SetPosition({});
    EXPECT_TRUE(LosesHealth(hero, 2));
}

TEST_F(TrapsTest, ABombThatIsHitGoesOffOnceAndTakesItsNeighboursAlong) {
    PlayerActor& hero = m_Ground.AddHero({8, 0, 0});
    TrapBase& bomb = AddTrap("BombTrap");
    MonsterActor& husk = m_Ground.AddMonster(FightingGround::Husk, {1.8f, 0, 0});
    m_Ground.Try(husk, R"({ "kind": "Idle", "Forever": true })");
    EXPECT_FALSE(m_Ground.RunUntil([&] { return bomb.IsTrapTriggered(); }, 0.3f)) << "monsters know it";
    auto& taker = *bomb.Object().Get<IDamageTaker>();
    DamageInfo blow;
    blow.Damage = 1;
    EXPECT_TRUE(DamageSystem::ApplyDamage(hero, taker, blow));
    EXPECT_FALSE(DamageSystem::ApplyDamage(hero, taker, blow));
    EXPECT_TRUE(LosesHealth(husk, 1.5f));
    EXPECT_TRUE(m_Ground.RunUntil([&] { return !m_Trap; }, 0.5f));
}

TEST_F(TrapsTest, ABombShowsItsReachUntilTheHeroHasLeft) {
    PlayerActor& hero = m_Ground.AddHero({8, 0, 0});
    AddTrap("BombTrap");
    hero.SetPosition({1, 0, 0});
    EXPECT_TRUE(m_Ground.RunUntil(&IsReachShown, 0.3f));
    hero.SetPosition({8, 0, 0});
    EXPECT_TRUE(m_Ground.RunUntil([] { return !IsReachShown(); }, 0.3f));
}

TEST_F(TrapsTest, ABombThatWasHitShowsItsReachAlsoWhenAMonsterDies) {
    PlayerActor& hero = m_Ground.AddHero({8, 0, 0});
    TrapBase& bomb = AddTrap("BombTrap");
    MonsterActor& husk = m_Ground.AddMonster(FightingGround::Husk, {8, 0, 3});
    DamageInfo blow;
    blow.Damage = 1;
    EXPECT_TRUE(DamageSystem::ApplyDamage(hero, *bomb.Object().Get<IDamageTaker>(), blow));
    EXPECT_TRUE(m_Ground.RunUntil(&IsReachShown, 0.3f));
    husk.ForceDie(false);
    EXPECT_FALSE(m_Ground.RunUntil([] { return !IsReachShown(); }, 0.3f));
}

TEST_F(TrapsTest, ABombGoesOffOnlyOnceWhenTheHeroLeavesItsBlast) {
    PlayerActor& hero = m_Ground.AddHero({8, 0, 0});
    AddTrap("BombTrap");
    EXPECT_TRUE(m_Ground.RunUntil([&] { return !hero.HasAnyTag(ActorTag::Birth); }, 3));
    hero.SetPosition({1, 0, 0});
    EXPECT_TRUE(LosesHealth(hero, 3));
    hero.SetPosition({8, 0, 0});
    EXPECT_TRUE(m_Ground.RunUntil([&] { return !m_Trap; }, 0.5f));
}

TEST_F(TrapsTest, ABombThatBurnsAlreadyGoesOffOnceWhenItIsHit) {
    PlayerActor& hero = m_Ground.AddHero({8, 0, 0});
    TrapBase& bomb = AddTrap("BombTrap");
    EXPECT_TRUE(m_Ground.RunUntil([&] { return !hero.HasAnyTag(ActorTag::Birth); }, 3));
    hero.SetPosition({1, 0, 0});
    EXPECT_TRUE(m_Ground.RunUntil([&] { return bomb.IsTrapTriggered(); }, 0.3f));
    m_Ground.RunUntil([] { return false; }, 0.1f);
    DamageInfo blow;
    blow.Damage = 1;
    EXPECT_TRUE(DamageSystem::ApplyDamage(hero, *bomb.Object().Get<IDamageTaker>(), blow));
    const float before = hero.Attribute().GetValue(AttributeType::CurrentHealth);
    EXPECT_TRUE(m_Ground.RunUntil([&] { return !m_Trap; }, 3));
    EXPECT_EQ(before - hero.Attribute().GetValue(AttributeType::CurrentHealth), 18);
}

}  // namespace
}  // namespace Ashvane
