/*
 * Checks dashing on two levels. DashTest goes through the hero's DashDirector, with its charges,
 * cool-down, protection, events and effect on skills. DashAgentTest starts slides directly and
 * looks at where they end, at walls, actors and the edge of the ground. Both move time forward by
 * running the world, so positions and charges depend on the order of dashes and runs.
 */
#include <gtest/gtest.h>

#include "abilities/AbilityDescriptor.h"
#include "abilities/AbilityDirector.h"
#include "abilities/DashAgent.h"
#include "abilities/DashDirector.h"
#include "abilities/IAbilityBehaviour.h"
#include "abilities/SkillDirector.h"
#include "actors/Battlefield.h"
#include "combat/DamageSystem.h"
#include "engine/physics/CharacterController.h"

namespace Ashvane {
namespace {

using Engine::Vector3;

constexpr int Dash = 1, Skill = 2, Mirror = 3;

// Dashes of 4 m in 0.2 s, two charges, a cool-down of 1 s. The skill acts from 0.2 to 0.6 s.
TestAbilities Abilities() {
    // The distance is a variable so that it can be scaled, while the 0.2 s of the slide equal the
    // length of the skill. The digits 1, 2 and 3 must match the constants above.
    return {.Assets = {R"({"kind": "Ability_InitiativeSkill", "ID": 1, "Duration": 0.2, "EnableRootMotion": false,
                "Variables": [{"Name": "DashDistance", "GUID": "DashDistance", "Value": 4}],
                "MomentActions": [{"AtTimeMoment": 0, "Action": {"kind": "AbilityAction_Dash",
                    "DashDistance": "$DashDistance", "DashDuration": 0.2}}]})",
                       R"({"kind": "Ability_InitiativeSkill", "ID": 2, "Duration": 1, "ActingTime": [0.2, 0.6]})",
                       R"({"kind": "Ability_Passivity", "ID": 3, "Passivity": [{
                "kind": "AbilityPassivity_AddAbilityTag", "TargetAbility": [{"m_SkillType": "Dash"}],
                "Tag": ["Reflect"]}]})"},
            .Skills = {{.ID = Skill, .Type = Tables::SkillType::SpecialAttack}},
            .Role = {.DashAbilityID = Dash, .DashCount = 2},
            .Global = {.DashCooldown = 1}};
}

class DashTest : public testing::Test, public Engine::Tracked {
protected:
    // Begin and end are written to one log, so the tests can check their order too.
    DashTest() {
        m_Dash.OnDashBegin += Engine::Bind<&DashTest::OnBegin>(*this);
        m_Dash.OnDashEnd += Engine::Bind<&DashTest::OnEnd>(*this);
    }
    void OnBegin(Vector3) { m_Log += "begin "; }
    void OnEnd() { m_Log += "end "; }
    void Run(float seconds) { m_Field.World.Run(seconds); }

    std::string m_Log;  // declared before the field, whose end may end a dash
    Battlefield m_Field{0.2f, Abilities()};
    PlayerActor& m_Hero = m_Field.AddHero();
    DashDirector& m_Dash = m_Hero.Dash();
};

// Time counts towards the cool-down only outside a dash, and it adds up over several pauses. The
// first pause gives 0.6 s and the next 0.3 s, which is 0.9 of the needed 1 s, so the dash is
// refused. Another 0.2 s make 1.1 s, and both charges are back.
TEST_F(DashTest, AllChargesReturnTogetherAfterAPauseWithoutADash) {
    EXPECT_TRUE(m_Dash.Dash({1, 0, 0}));
    Run(0.8f);  // 0.6 s of it after the end of the dash
    EXPECT_TRUE(m_Dash.Dash({-1, 0, 0}));
    EXPECT_FALSE(m_Dash.Dash({1, 0, 0}));
    Run(0.5f);
    EXPECT_FALSE(m_Dash.Dash({1, 0, 0}));
    Run(0.2f);
    EXPECT_TRUE(m_Dash.Dash({1, 0, 0}));
    EXPECT_TRUE(m_Dash.Dash({1, 0, 0}));
    EXPECT_FALSE(m_Dash.Dash({1, 0, 0}));
}

TEST_F(DashTest, AFileThatDescribesNoSkillGivesNoDash) {
    m_Dash.Clear();
    // Mirror is a passive ability and can't be run as a dash. The attempt has to fail before the
    // protecting tag is set.
    m_Dash.Initialize(false, Mirror, 2);
    EXPECT_FALSE(m_Dash.Dash({1, 0, 0}));
    EXPECT_FALSE(m_Hero.HasAnyTag(ActorTag::Transparency)) << "the end of the dash would never take it away";
}

TEST_F(DashTest, ADashFollowsTheStickOrTheHerosFacingAndProtectsHim) {
    // A stick vector of length 2 turns the hero but gives him a forward of length 1.
    m_Dash.Dash({2, 0, 0});
    EXPECT_EQ(m_Hero.Forward(), (Vector3{1, 0, 0}));
    EXPECT_TRUE(m_Dash.IsDashing());
    Run(0.1f);
    EXPECT_TRUE(m_Hero.HasAllTag(ActorTag::Transparency));
    m_Dash.Dash({});  // from the present position
    // The running dash ends before the new one begins. In the opposite order the old end would
    // take away the new dash's protection.
    EXPECT_EQ(m_Log, "begin end begin ");
    EXPECT_TRUE(m_Hero.HasAllTag(ActorTag::Transparency));
    const float from = m_Hero.Position().x;
    Run(0.3f);
    // The new dash covers its full 4 m from here, whatever was left of the first.
    EXPECT_NEAR(m_Hero.Position().x, from + 4, 0.01f);
    EXPECT_FALSE(m_Hero.HasAnyTag(ActorTag::Transparency));
    EXPECT_EQ(m_Log, "begin end begin end ");
}

// With the Reflect tag the dash leaves the hero open to hits, because a hit has to reach him to be
// thrown back. The 10 damage lands on the husk, which is left with 90, and the hero keeps 300.
TEST_F(DashTest, AReflectingDashDoesntMakeTheHeroUnreachable) {
    AbilityHandler mirror = m_Hero.AbilityDirector().CreateHandler({.ID = Mirror}, &m_Hero);
    mirror.Acquire();
    m_Dash.Dash({1, 0, 0});
    EXPECT_FALSE(m_Hero.HasAnyTag(ActorTag::Transparency));
    MonsterActor& husk = m_Field.AddMonster(Fighters::Husk, {8, 0, 0});
    m_Dash.Dash({1, 0, 0});
    AbilityHandler blow = husk.AbilityDirector().CreateHandler({.ID = Skill}, &husk);
    DamageSystem::ApplyDamage(husk, m_Hero, {.DamageCreator = blow.Ability(), .Damage = 10});
    EXPECT_EQ(m_Hero.Attribute().GetValue(AttributeType::CurrentHealth), 300);
    EXPECT_EQ(husk.Attribute().GetValue(AttributeType::CurrentHealth), 90);
}

// At 0.1 s the skill is still preparing and goes on beneath the dash. At 0.3 s it is within its
// acting time of 0.2 to 0.6 s, and the second dash ends it.
TEST_F(DashTest, ADashEndsASkillUnlessItHasYetToStrike) {
    SkillDirector& skills = m_Hero.SkillDirector();
    const SkillAbility skill = skills.Acquire(Skill);
    skills.Begin(skill, {0, 0, 1});
    Run(0.1f);
    m_Dash.Dash({1, 0, 0});
    EXPECT_EQ(skills.CurrentStage(), SkillStage::Preparing);
    Run(0.2f);
    EXPECT_EQ(skills.CurrentStage(), SkillStage::Acting);
    m_Dash.Dash({1, 0, 0});
    EXPECT_EQ(skills.CurrentStage(), SkillStage::Invalid);
}

// 4 m times 1.5 gives 6 m.
TEST_F(DashTest, TheDistanceFollowsItsMultiplier) {
    m_Dash.SetMultiplier(1.5f);
    m_Dash.Dash({1, 0, 0});
    Run(0.3f);
    EXPECT_NEAR(m_Hero.Position().x, 6, 0.01f);
}

TEST_F(DashTest, ReInitializeEndsTheDash) {
    m_Dash.Dash({1, 0, 0});
    Run(0.05f);
    m_Hero.ReInitialize();
    EXPECT_FALSE(m_Dash.IsDashing());
    m_Hero.SetPosition({0, 0, 5});
    // Had the slide survived, it would carry him away from the new position in this time.
    Run(0.1f);
    EXPECT_EQ(m_Hero.Position(), (Vector3{0, 0, 5}));
    // One charge was used before, yet two dashes are granted: starting anew fills the charges, and
    // the third is refused as usual.
    for (const bool granted : {true, true, false}) EXPECT_EQ(m_Dash.Dash({1, 0, 0}), granted);
}

TEST_F(DashTest, DeactivatingTheHeroEndsTheDash) {
    m_Dash.Dash({1, 0, 0});
    Run(0.05f);
    m_Hero.Object().SetActive(false);
    EXPECT_FALSE(m_Dash.IsDashing());
    m_Hero.Born({2, 0, 2});
    Run(0.15f);  // the dash would have ended in this time, and taken the birth's protection with it
    EXPECT_TRUE(m_Hero.HasAllTag(ActorTag::Birth));
    EXPECT_EQ(m_Hero.Position(), (Vector3{2, 0, 2}));
}

// Without an ability there would be no end of a dash to remove the protection, so none may be set.
TEST_F(DashTest, WithoutADashAbilityHeStaysVulnerable) {
    m_Dash.Clear();
    EXPECT_FALSE(m_Dash.Dash({1, 0, 0}));
    EXPECT_FALSE(m_Hero.HasAnyTag(ActorTag::Transparency));
}

class DashAgentTest : public testing::Test {
protected:
    // The run of 0.3 s is longer than the 0.2 s of the slides passed here, so they are over when
    // it returns.
    void Slide(const DashAgent::Way& way) {
        DashAgent::Begin(m_Hero, way);
        m_Field.World.Run(0.3f);
    }
    float X() const { return m_Hero.Position().x; }

    Battlefield m_Field;
    PlayerActor& m_Hero = m_Field.AddHero({6, 0, 0});
    Engine::Curve m_Line = Engine::Curve::Constant(0, 1, 1);
};

// From 6 the slide would reach 14, but the ground ends near 9.5. The right to cross colliders
// doesn't help, as there is nowhere to land.
TEST_F(DashAgentTest, TheEdgeOfTheGroundStopsASlide) {
    for (const bool across : {false, true}) {  // there is no ground beyond the edge
        m_Hero.SetPosition({6, 0, 0});
        Slide({.Direction = {1, 0, 0}, .Distance = 8, .Duration = 0.2f, .CrossCollider = across, .SpeedLine = m_Line});
        EXPECT_NEAR(X(), 9.5f, 0.3f);
    }
}

TEST_F(DashAgentTest, DashesThatMayCrossCollidersEndBehindThem) {
    Engine::SceneObject& wall = Engine::CreateObject("Wall");
    // The wall fills x from 2.5 to 3.5. It is 20 m wide, so a slide along x can't get round it.
    wall.GetTransform().SetPosition({3, 1, 0});
    wall.Add<Engine::BoxCollider>().Size = {1, 3, 20};
    // Raised only once the wall has its place and size, so that listeners find the scene with it.
    Engine::PerWorld<Engine::SceneChanges>().Standing.Raise(Engine::PerWorld<Engine::Scenes>().Current());
    const auto dash = [&](float distance, bool across, float radius) {
        m_Hero.SetPosition({6, 0, 0});
        m_Hero.CharacterController().Radius = radius;
        Slide({.Direction = {-1, 0, 0},
               .Distance = distance,
               .Duration = 0.2f,
               .CrossCollider = across,
               .SpeedLine = m_Line});
        return X();
    };
    // Stopped by the wall: its face at 3.5 plus the radius of 0.5 gives 4.
    EXPECT_NEAR(dash(4, false, 0.5f), 4, 0.3f);
    EXPECT_NEAR(dash(4, true, 0.5f), 1.5f, 0.3f);  // the nearest ground beyond the obstacle
    // 6 - 1.2 = 4.8 lies in front of the wall, so the right to cross changes nothing.
    EXPECT_NEAR(dash(1.2f, true, 0.5f), 4.8f, 0.01f);
    EXPECT_NEAR(dash(4, true, 0), 1.8f, 0.4f);  // also for an actor without a radius
}

TEST_F(DashAgentTest, ASlideCanStopAtTheFirstActorInItsWay) {
    m_Field.AddMonster(Fighters::Husk, {3, 0, 0});
    Slide({.Direction = {-1, 0, 0},
           .Distance = 6,
           .Duration = 0.2f,
           .StopWhenCastOtherActor = true,
           .SpeedLine = m_Line});
    // The husk stands at 3, so the bodies touch at 3 + 0.5 + 0.5 = 4. Without the flag, the next
    // slide passes through it from there: 4 - 6 = -2.
    EXPECT_NEAR(X(), 4, 0.2f);  // both have a radius of half a metre
    Slide({.Direction = {-1, 0, 0}, .Distance = 6, .Duration = 0.2f, .SpeedLine = m_Line});
    EXPECT_NEAR(X(), -2, 0.2f);
}

// After 0.1 s of a 0.5 s slide both are still under way, so the later standstill is due to the
// death and the placing, not to the end of the slide.
TEST_F(DashAgentTest, ASlideEndsWhenItsActorDiesOrIsPlacedElsewhere) {
    const DashAgent::Way charge{.Direction = {-1, 0, 0}, .Distance = 8, .Duration = 0.5f, .SpeedLine = m_Line};
    MonsterActor& husk = m_Field.AddMonster(Fighters::Husk, {4, 0, 3});
    DashAgent::Begin(husk, charge);
    DashAgent::Begin(m_Hero, charge);
    m_Field.World.Run(0.1f);
    const Engine::Vector3 fallen = husk.Position(), placed{6, 0, 6};
    EXPECT_LT(fallen.x, 3);
    husk.ForceDie(false);
    m_Hero.SetPosition(placed);
    m_Field.World.Run(0.1f);
    EXPECT_EQ(husk.Position(), fallen);
    EXPECT_EQ(m_Hero.Position(), placed);
}

// No time passes between the two starts. The plain slide back is ignored, so he ends at 6 - 4 = 2;
// marked as a dash it replaces the first, and he ends at 2 + 2 = 4.
TEST_F(DashAgentTest, OnlyADashReplacesARunningSlide) {
    const DashAgent::Way away{.Direction = {-1, 0, 0}, .Distance = 4, .Duration = 0.2f, .SpeedLine = m_Line};
    DashAgent::Way back{.Direction = {1, 0, 0}, .Distance = 2, .Duration = 0.2f, .SpeedLine = m_Line};
    DashAgent::Begin(m_Hero, away);
    Slide(back);
    EXPECT_NEAR(X(), 2, 0.01f);
    DashAgent::Begin(m_Hero, away);
    back.IsDashing = true;
    Slide(back);
    EXPECT_NEAR(X(), 4, 0.01f);
}

}  // namespace
}  // namespace Ashvane
