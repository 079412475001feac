// How monsters choose and use their skills.
#include <map>

#include <gtest/gtest.h>

#include "abilities/GameEvents.h"
#include "abilities/SkillDirector.h"
#include "battle/FightingGround.h"

namespace Ashvane {
namespace {

class MonsterAttackTest : public testing::Test {
protected:
    static constexpr int Husk = FightingGround::Husk, Warden = FightingGround::Warden;

    static Engine::Blackboard& Variables(const MonsterActor& monster) { return monster.GetBehaviorTree().Variables(); }
    // The index of the skill that the Warden chooses.
    int Choose(MonsterActor& warden) {
        m_Ground.World.Frame();
        warden.GetBehaviorTree().SendEvent("Choose");
        m_Ground.World.Frame();
        return Variables(warden).Get<int>("Number");
    }

    FightingGround m_Ground;
};

TEST_F(MonsterAttackTest, AnAttackLastsAsLongAsItsSkillAndRecordsHits) {
    MonsterActor& husk = m_Ground.AddMonster(Husk, {2, 0, 0});
    m_Ground.Try(husk, R"({ "kind": "Attack", "SkillIndex": 1, "Attacking": "$Flag", "AbilityHit": "$Hit",
        "AttackPosition": "$Place" })");
    m_Ground.World.Frames(2);
    EXPECT_EQ(husk.SkillDirector().CurrentSkill().ID, 30102);
    EXPECT_TRUE(Variables(husk).Get<bool>("Flag"));
    EXPECT_NEAR(Variables(husk).Get<Engine::Vector3>("Place").x, 2, 0.01f);
    EXPECT_FALSE(Variables(husk).Get<bool>("Hit"));
    EventDispatcher<GameEvent::AbilityHit>::Invoke({});
    EXPECT_TRUE(Variables(husk).Get<bool>("Hit"));
    husk.SkillDirector().Interrupt();
    EXPECT_FALSE(Variables(husk).Get<bool>("Flag"));
    EXPECT_TRUE(m_Ground.Succeeds(husk, 0.1f));
}

TEST_F(MonsterAttackTest, TheMarkOfABlowEndsWhenTheBlowIsInterrupted) {
    const auto marked = [] {
        const Engine::SceneObject* const pool = Engine::FindRoot("VFX_POOL");
        const Engine::SceneObject* const mark = pool != nullptr ? pool->Child("EF_Warn_30101") : nullptr;
        const Engine::SceneObject* const loose = Engine::FindRoot("EF_Warn_30101");
        return (mark != nullptr && mark->ActiveInHierarchy()) || (loose != nullptr && loose->ActiveInHierarchy());
    };
    for (const bool dies : {false, true}) {
        MonsterActor& husk = m_Ground.AddMonster(Husk, {2, 0, 0});
        m_Ground.Try(husk, R"({ "kind": "AttackByID", "SkillId": 30101, "Attacking": "$Flag", "AbilityHit": "$Hit" })");
        EXPECT_TRUE(m_Ground.RunUntil(marked, 0.3f));
        dies ? husk.ForceDie(false) : husk.SkillDirector().Interrupt();
        m_Ground.World.Frames(2);
        EXPECT_FALSE(marked()) << dies;
    }
}

TEST_F(MonsterAttackTest, AnInterruptedAttackRecordsNoMoreHits) {
    MonsterActor& husk = m_Ground.AddMonster(Husk, {});
    m_Ground.Try(husk, R"({ "kind": "AttackByID", "SkillId": 30101, "Attacking": "$Flag", "AbilityHit": "$Hit" })");
    m_Ground.World.Frames(2);
    EXPECT_TRUE(Variables(husk).Get<bool>("Flag"));
    husk.GetBehaviorTree().Stop(false);
    EXPECT_FALSE(Variables(husk).Get<bool>("Flag"));
    EventDispatcher<GameEvent::AbilityHit>::Invoke({});
    EXPECT_FALSE(Variables(husk).Get<bool>("Hit"));
}

TEST_F(MonsterAttackTest, AttacksWithAMissingOrSilencedSkillFail) {
    MonsterActor& husk = m_Ground.AddMonster(Husk, {});
    for (const char* task : {R"({ "kind": "Attack", "SkillIndex": 2 })", R"({ "kind": "Attack", "SkillIndex": -1 })",
                             R"({ "kind": "AttackByID", "SkillId": 30901 })"}) {
        m_Ground.Try(husk, task);
        EXPECT_TRUE(m_Ground.Fails(husk, 0.1f)) << task;
    }
    m_Ground.Try(husk, R"({ "kind": "Attack", "SkillIndex": 0 })");
    husk.AddTag(ActorTag::SilenceAbility);
    EXPECT_TRUE(m_Ground.Fails(husk, 0.1f));
}

// The Warden's rows: from 9 metres on the skills 2 (charge) and 3 (wall of fire), nearer 0 (cleaver) and 1 (mace).
TEST_F(MonsterAttackTest, ABossChoosesByDistanceAmongTheSkillsThatHaveCooledDown) {
    PlayerActor& hero = m_Ground.AddHero({-12, 0, 0});
    MonsterActor& warden = m_Ground.AddMonster(Warden, {});
    m_Ground.Try(warden, R"({ "kind": "Repeat", "times": -1, "node": { "kind": "Sequence", "nodes": [
        { "kind": "WaitEvent", "event": "Choose" },
        { "kind": "FilterCooledSkill", "SkillCoolingTick": "$Times", "ChoiceSkillIndex": "$Number" } ] } })");
    const int far = Choose(warden), other = Choose(warden);
    EXPECT_EQ(far + other, 5) << "2 and 3, each once";
    EXPECT_LT(Choose(warden), 2) << "both cool down";
    m_Ground.World.Run(1.2f);
    hero.SetPosition({-3, 0, 0});
    for (int round = 0; round < 5; round++) {
        const int near = Choose(warden);
        EXPECT_TRUE(near == 0 || near == 1) << near;
        m_Ground.World.Run(1.2f);
    }
}

TEST_F(MonsterAttackTest, WithoutWeightsTheFirstReadySkillIsChosen) {
    m_Ground.AddHero({-12, 0, 0});
    MonsterActor& husk = m_Ground.AddMonster(Husk, {});
    const std::string choose = R"({ "kind": "FilterCooledSkill", "SkillCoolingTick": "$Times",
        "ChoiceSkillIndex": "$Number" })";
    m_Ground.Try(husk, choose);
    Variables(husk).Set("Times", std::map<std::string, float>{{"30101", 1000}});
    EXPECT_TRUE(m_Ground.Succeeds(husk, 0.1f));
    EXPECT_EQ(Variables(husk).Get<int>("Number"), 1);
    m_Ground.Try(husk, choose);
    Variables(husk).Set("Times", std::map<std::string, float>{{"30101", 1000}, {"30102", 1000}});
    EXPECT_TRUE(m_Ground.Fails(husk, 0.1f));
}

}  // namespace
}  // namespace Ashvane
