#include "actors/Actor.h"

#include <gtest/gtest.h>

#include "abilities/SkillDirector.h"
#include "actors/AnimationDefinition.h"
#include "actors/AnimatorDirector.h"
#include "actors/Battlefield.h"
#include "combat/DamageSystem.h"
#include "combat/damage/Fighters.h"
#include "effects/VFXInstance.h"
#include "engine/animation/Animator.h"
#include "levels/traps/TrapBase.h"

namespace Ashvane {
namespace {

using Engine::Vector3;

class Trap : public TrapBase {
protected:
    bool IsActTypeCanTrigger(Tables::MonsterActType) const override { return false; }
    void OnTrapTriggered() override {}
    void OnTrapTriggerExit() override {}
    void OnDamageTriggered() override {}
};

// Writes down what happens to an actor.
class ActorTest : public testing::Test, public Engine::Tracked {
public:
    void OnBornBegin() { m_Log += "born "; }
    void OnBornEnd() { m_Log += "walks "; }
    void OnBefore(const DamageResult&) { m_Log += "struck "; }
    void OnAfter(const DamageResult& result) { m_Log += "lost" + std::to_string(int(result.Damage)) + " "; }
    void OnHurtBegin(const DamageResult&) { m_Log += "hurt "; }
    void OnHurtEnd() { m_Log += "well "; }
    void OnDying(Actor&, bool combo) { m_Log += combo ? "falls! " : "falls "; }
    void OnFallen(Actor&) { m_Log += "lies "; }
    void OnReBornBegin() { m_Log += "rises "; }
    void OnReBornEnd() { m_Log += "lives "; }
    void OnRealDead(Actor&) { m_Log += "gone "; }

protected:
    void Watch(Actor& actor) {
        actor.OnBornBegin += Engine::Bind<&ActorTest::OnBornBegin>(*this);
        actor.OnBornEnd += Engine::Bind<&ActorTest::OnBornEnd>(*this);
        actor.OnTakeDamageBefore += Engine::Bind<&ActorTest::OnBefore>(*this);
        actor.OnTakeDamageAfter += Engine::Bind<&ActorTest::OnAfter>(*this);
        actor.OnHurtBegin += Engine::Bind<&ActorTest::OnHurtBegin>(*this);
        actor.OnHurtEnd += Engine::Bind<&ActorTest::OnHurtEnd>(*this);
        actor.OnDeadAnimationBegin += Engine::Bind<&ActorTest::OnDying>(*this);
        actor.OnDeadAnimationEnd += Engine::Bind<&ActorTest::OnFallen>(*this);
        actor.OnReBornBegin += Engine::Bind<&ActorTest::OnReBornBegin>(*this);
        actor.OnReBornEnd += Engine::Bind<&ActorTest::OnReBornEnd>(*this);
        actor.OnRealDead += Engine::Bind<&ActorTest::OnRealDead>(*this);
    }
    std::string Log() { return std::exchange(m_Log, {}); }
    bool Strike(Actor& actor, float damage) { return DamageSystem::ApplyDamage(m_Maker, actor, {.Damage = damage}); }
    static float Health(const Actor& actor) { return actor.Attribute().GetValue(AttributeType::CurrentHealth); }

    // A skill that strikes from 0.1 to 0.3 s.
    const TestAbilities m_Abilities{
        .Assets = {R"({"kind": "Ability_InitiativeSkill", "ID": 1, "Duration": 1, "ActingTime": [0.1, 0.3]})"},
        .Skills = {{.ID = 1}}};
    Battlefield m_Field{0.2f, m_Abilities};
    TestMaker m_Maker;
    std::string m_Log;
};

TEST_F(ActorTest, AHurtLastsUntilItsAnimationEnds) {
    MonsterActor& husk = m_Field.AddMonster(Fighters::Husk, {});
    Watch(husk);
    EXPECT_TRUE(Strike(husk, 30));
    EXPECT_EQ(Log(), "struck lost30 hurt ");
    EXPECT_EQ(Health(husk), 70);
    m_Field.World.Frames(5);
    Strike(husk, 5);
    EXPECT_EQ(Log(), "struck lost5 well hurt ");  // the second hurt animation interrupts the first
    m_Field.World.Frames(11);
    EXPECT_EQ(Log(), "well ");
}

TEST_F(ActorTest, DamageIsMitigatedAndRoundedAndAtLeastOne) {
    const struct {
        float Damage, Mitigation, Lost;
    } cases[] = {{0.4f, 0, 1}, {2.5f, 0, 2}, {5, 0.5f, 2}, {7, 0.5f, 4}, {8, 1, 1}, {8, 2, 1}};
    MonsterActor& husk = m_Field.AddMonster(Fighters::Husk, {});
    PlayerActor& hero = m_Field.AddHero({0, 0, 8});
    Trap& trap = Engine::CreateObject("Trap").Add<Trap>();
    for (const auto& [damage, mitigation, lost] : cases) {
        husk.Attribute().SetValue(AttributeType::MitigateOfActor, mitigation);
        husk.Attribute().SetValue(AttributeType::MitigateOfTrap, 0);
        float before = Health(husk);
        DamageSystem::ApplyDamage(hero, husk, {.Damage = damage});
        EXPECT_EQ(before - Health(husk), lost) << damage;

        husk.Attribute().SetValue(AttributeType::MitigateOfActor, 0);
        husk.Attribute().SetValue(AttributeType::MitigateOfTrap, mitigation);
        before = Health(husk);
        DamageSystem::ApplyDamage(trap, husk, {.Damage = damage});
        EXPECT_EQ(before - Health(husk), lost) << damage;
    }
}

TEST_F(ActorTest, UnbeatableActorsAndEvadedHitsLoseNoHealth) {
    MonsterActor& husk = m_Field.AddMonster(Fighters::Husk, {});
    Watch(husk);
    husk.AddTag(ActorTag::Unbeatable);
    EXPECT_TRUE(Strike(husk, 30));  // the hit counts as delivered
    EXPECT_EQ(Log(), "struck ");
    husk.RemoveTag(ActorTag::Unbeatable);

    husk.Attribute().SetValue(AttributeType::EvadeProbability, 0.5f);
    m_Field.World.Draws({0.5, 0.51});
    Strike(husk, 30);
    EXPECT_EQ(Log(), "struck ");
    Strike(husk, 30);
    EXPECT_EQ(Log(), "struck lost30 hurt ");

    husk.AddTag(ActorTag::Transparency);
    EXPECT_FALSE(Strike(husk, 30));
    EXPECT_EQ(Log(), "");
}

TEST_F(ActorTest, HitsDontInterruptASkillThatActs) {
    MonsterActor& husk = m_Field.AddMonster(Fighters::Husk, {});
    Watch(husk);
    husk.SkillDirector().Begin(husk.SkillDirector().Acquire(1), {0, 0, 1});
    m_Field.World.Run(0.2f);
    Strike(husk, 30);
    EXPECT_EQ(Log(), "struck lost30 ");
    m_Field.World.Run(0.2f);
    Strike(husk, 30);
    EXPECT_EQ(Log(), "struck lost30 hurt ");
}

TEST_F(ActorTest, DeathInterruptsTheRunningSkill) {
    MonsterActor& husk = m_Field.AddMonster(Fighters::Husk, {});
    husk.SkillDirector().Begin(husk.SkillDirector().Acquire(1), {0, 0, 1});
    m_Field.World.Run(0.2f);
    Strike(husk, 200);
    EXPECT_EQ(husk.SkillDirector().CurrentStage(), SkillStage::Invalid);
    const Engine::Animator& animator = husk.Animator().Animator();
    EXPECT_EQ(animator.State().Name, AnimationDefinition::State::Death);
    EXPECT_EQ(animator.LayerWeight(1), 0) << "nothing hides how he falls";
}

TEST_F(ActorTest, AnActorRisesOnceForEachLifeLeft) {
    MonsterActor& husk = m_Field.AddMonster(Fighters::Husk, {});
    husk.Attribute().InitializeValue(AttributeType::MaxReliveCount, 1);
    husk.Attribute().InitializeValue(AttributeType::LeftReliveCount, 1);
    Watch(husk);
    DamageInfo deadly{{.TriggerComboKill = true}};
    deadly.Damage = 200;
    DamageSystem::ApplyDamage(m_Maker, husk, deadly);
    EXPECT_EQ(Log(), "struck lost200 falls! ");
    EXPECT_TRUE(husk.HasAllTag(ActorTag::Death));
    husk.ForceDie(false);  // the husk is dying already
    EXPECT_EQ(Log(), "");
    EXPECT_FALSE(Strike(husk, 10));
    m_Field.World.Frames(11);
    EXPECT_EQ(Log(), "lies rises ");
    EXPECT_EQ(Health(husk), 0);
    EXPECT_EQ(Engine::FindRoot("VFX_POOL")->Below<VFXInstance>().size(), 1u);
    m_Field.World.Frames(21);
    EXPECT_EQ(Log(), "lives ");
    EXPECT_EQ(Health(husk), 100);
    EXPECT_EQ(husk.ActorTag(), ActorTag::None);

    husk.ForceDie(false);
    m_Field.World.Frames(11);
    EXPECT_EQ(Log(), "falls lies gone ");
    EXPECT_EQ(husk.ActorTag(), ActorTag::None);
}

TEST_F(ActorTest, AnActorKilledWhileRisingHasNoHealth) {
    MonsterActor& husk = m_Field.AddMonster(Fighters::Husk, {});
    husk.Attribute().InitializeValue(AttributeType::MaxReliveCount, 1);
    husk.Attribute().InitializeValue(AttributeType::LeftReliveCount, 1);
    husk.ForceDie(false);
    m_Field.World.Frames(15);
    Watch(husk);
    husk.ForceDie(false);
    EXPECT_EQ(Log(), "falls lives ");
    EXPECT_EQ(Health(husk), 0);
    m_Field.World.Frames(11);
    EXPECT_EQ(Log(), "lies gone ");
    EXPECT_FALSE(Strike(husk, 10));
}

TEST_F(ActorTest, RootMotionMustBeEnabledButFootstepsAlwaysRaiseDust) {
    MonsterActor& husk = m_Field.AddMonster(Fighters::Husk, {1, 0, 0});
    husk.Animator().Play(AnimationDefinition::State::Relive);
    m_Field.World.Run(0.1f);
    EXPECT_EQ(husk.Position(), (Vector3{1, 0, 0}));
    husk.EnableRootMotion();
    m_Field.World.Run(0.1f);
    EXPECT_NEAR(husk.Position().z, 0.1f, 0.01f);
    husk.DisableRootMotion();
    m_Field.World.Run(0.2f);
    EXPECT_NEAR(husk.Position().z, 0.1f, 0.01f);
    const auto dust = Engine::FindRoot("VFX_POOL")->Below<VFXInstance>();
    ASSERT_EQ(dust.size(), 1u);
    EXPECT_NEAR(dust[0]->GetTransform().Position().x, 1, 0.01f);
}

TEST_F(ActorTest, MoveTurnsAndMovesAnActorUnlessItIsUnmovable) {
    PlayerActor& hero = m_Field.AddHero();
    hero.SetForward({0, 0, 1});
    hero.Move({0.1f, 0, 0}, 1);
    EXPECT_NEAR(hero.Position().x, 0.1f, 1e-3f);
    const float turned = Engine::Angle(hero.Forward(), {0, 0, 1});
    EXPECT_NEAR(turned, 720 * 0.02f, 0.1f);
    hero.AddTag(ActorTag::Unmovable);
    hero.Move({0.1f, 0, 0}, 1);
    EXPECT_NEAR(hero.Position().x, 0.1f, 1e-3f);
}

}  // namespace
}  // namespace Ashvane
