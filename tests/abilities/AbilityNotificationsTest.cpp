/*
 * Checks abilities that wait for an event and answer it with actions, mostly 1 point of damage.
 * JSON texts and table rows describe the abilities, a battlefield is built from them, and the
 * tests raise events by applying damage, running skills or dashing. The outcome is read as health
 * lost, which adds up over a test, so later expectations include the earlier blows. An ability has
 * to be acquired before the event it is to answer.
 */
#include <gmock/gmock.h>

#include "abilities/AbilityDescriptor.h"
#include "abilities/AbilityDirector.h"
#include "abilities/ActionChain.h"
#include "abilities/BuffDirector.h"
#include "abilities/DashDirector.h"
#include "abilities/IAbilityBehaviour.h"
#include "abilities/SkillDirector.h"
#include "actors/Battlefield.h"
#include "combat/DamageSystem.h"

namespace Ashvane {
namespace {

// Abilities() writes 1, 2, 3, 15 and 16 as digits inside its JSON, so a change of Special, Normal,
// Dash, Once or Deaf has to be made there too.
constexpr int Special = 1, Normal = 2, Dash = 3, Hit = 11, HitOnce = 12, SpecialEnd = 13, Wound = 14, Once = 15,
              Deaf = 16, AnyHit = 17, AnyHitToo = 18;

// An ability that answers the event with 1 point of damage to the target or to the owner.
std::string Answer(int id, const std::string& verifier, bool toTarget) {
    // The verifier goes into the text as it is and must be a complete JSON object. "Target" sends
    // the damage to the other side of the event, "Self" to the owner of the ability.
    return R"({"kind": "Ability_NotifyDriven", "ID": )" + std::to_string(id) + R"(, "Listener": {"Verifier": )" +
           verifier + R"(, "Callbacks": [{"kind": "AbilityAction_ApplyDamage", "Damage": 1, "Target": ")" +
           (toTarget ? "Target" : "Self") + R"("}]}})";
}

TestAbilities Abilities() {
    // The closing brace is left off on purpose: Hit adds just the brace, HitOnce first adds one
    // more property.
    const std::string blows = R"({"kind": "AbilityNotifyVerifier_MakeDamage", "Verifiers": [{"DamageType": "Trap"}])";
    return {
        .Assets = {R"({"kind": "Ability_InitiativeSkill", "ID": 1, "Duration": 1, "ActingTime": [0.2, 0.6]})",
                   R"({"kind": "Ability_InitiativeSkill", "ID": 2, "Duration": 1, "ActingTime": [0.2, 0.6]})",
                   R"({"kind": "Ability_InitiativeSkill", "ID": 3, "Duration": 0.1})", Answer(Hit, blows + "}", true),
                   Answer(HitOnce, blows + R"(, "TriggerOnceBySameAbilityToSameTarget": true})", true),
                   Answer(SpecialEnd, R"({"kind": "AbilityNotifyVerifier_SkillEnd",
                                              "ValidSkillTypes": ["SpecialAttack"]})",
                          false),
                   Answer(Wound, R"({"kind": "AbilityNotifyVerifier_TakeDamageBefore"})", true),
                   Answer(AnyHit, R"({"kind": "AbilityNotifyVerifier_MakeDamage", "Verifiers": [{}]})", true),
                   Answer(AnyHitToo, R"({"kind": "AbilityNotifyVerifier_MakeDamage", "Verifiers": [{}]})", true),
                   R"({"kind": "Ability_NotifyDriven", "ID": 15, "Listener": {
                           "Verifier": {"kind": "AbilityNotifyVerifier_TakeDamageAfter"}, "Callbacks": [
                               {"kind": "AbilityAction_DepriveAbility"},
                               {"kind": "AbilityAction_ModifierAttribute", "Attribute": "CurrentHealth",
                                "AttributeModifier": 5}]}})",
                   R"({"kind": "Ability_NotifyDriven", "ID": 16})"},
        .Skills = {{.ID = Special, .Type = Tables::SkillType::SpecialAttack},
                   {.ID = Normal, .Type = Tables::SkillType::NormalAttack}},
        .Role = {.DashAbilityID = Dash, .DashCount = 5}};
}

class AbilityNotificationsTest : public testing::Test {
protected:
    // The ability stays with the hero when the returned handler is dropped, which is why tests may
    // ignore the result.
    AbilityHandler Acquire(int id) {
        const AbilityHandler ability = m_Hero.AbilityDirector().CreateHandler({.ID = id}, &m_Hero);
        ability.Acquire();
        return ability;
    }
    // The type matters: Hit and HitOnce verify "Trap", so their own answers don't match and can't
    // trigger them again. A blow of 10 with one answer therefore costs the husk 11.
    void Strike(const AbilityHandler& by) {
        DamageInfo info;
        info.DamageType = DamageType::Trap;  // differs from the answers, which have no type
        info.DamageCreator = by.Ability();
        info.Damage = 10;
        DamageSystem::ApplyDamage(m_Hero, m_Husk, info);
    }
    static float Lost(const Actor& actor) {
        return actor.Attribute().GetValue(AttributeType::MaxHealth) -
               actor.Attribute().GetValue(AttributeType::CurrentHealth);
    }

    // The order of these members counts, because the references after the field are taken from it.
    Battlefield m_Field{0.2f, Abilities()};
    PlayerActor& m_Hero = m_Field.AddHero();
    MonsterActor& m_Husk = m_Field.AddMonster(Fighters::Husk, {5, 0, 0});
};

TEST_F(AbilityNotificationsTest, AnAbilityThatWaitsForNothingMayBeHadAndLost) {
    AbilityHandler deaf = Acquire(Deaf);
    EXPECT_TRUE(deaf.IsValid());
    deaf.Deprive();
    EXPECT_FALSE(deaf.IsValid());
}

// The expected sums are running totals: 22 for two answered hits, 21 more when only the first of
// two hits in a run is answered (10 + 1 + 10), then 11 and 22.
TEST_F(AbilityNotificationsTest, EachHitIsAnsweredOrOneOfEachRunOfASkill) {
    const SkillAbility skill = m_Hero.SkillDirector().Acquire(Special);
    AbilityHandler answer = Acquire(Hit);
    for (int i = 0; i < 2; i++) Strike(skill.Ability());
    EXPECT_EQ(Lost(m_Husk), 2 * 11);
    // Were this answer kept, it would add its own point to the hits that follow and hide what
    // HitOnce does.
    answer.Deprive();
    Acquire(HitOnce);
    m_Hero.SkillDirector().Begin(skill, {1, 0, 0});
    for (int i = 0; i < 2; i++) Strike(skill.Ability());
    EXPECT_EQ(Lost(m_Husk), 22 + 21);
    m_Field.World.Run(1.1f);  // the skill ends by itself, which is reported once; an interruption is reported twice
    Strike(skill.Ability());
    EXPECT_EQ(Lost(m_Husk), 43 + 11);
    for (int i = 0; i < 2; i++) Strike(Acquire(Wound));  // hits without a skill always trigger
    EXPECT_EQ(Lost(m_Husk), 54 + 22);
}

// A new dash counts as a new run although it comes from the same ability, so both dashes cost 10 +
// 1 + 10 = 21.
TEST_F(AbilityNotificationsTest, EachDashThatStrikesIsAnsweredOnce) {
    Acquire(HitOnce);
    for (int dash = 1; dash <= 2; dash++) {
        m_Hero.Dash().Dash({1, 0, 0});
        for (int i = 0; i < 2; i++) Strike(m_Hero.Dash().Ability());
        EXPECT_EQ(Lost(m_Husk), float(dash * 21));
        // The dash lasts 0.1 s, so it is over before the next one begins.
        m_Field.World.Run(0.2f);
    }
}

// The answer goes to the owner, so the hero's own loss counts the reported ends. The normal attack
// runs its full second and costs nothing, as the verifier names only SpecialAttack.
TEST_F(AbilityNotificationsTest, ASkillEndsOnceAndOnlyItsTypeCounts) {
    Acquire(SpecialEnd);
    SkillDirector& skills = m_Hero.SkillDirector();
    skills.Begin(skills.Acquire(Normal), {1, 0, 0});
    m_Field.World.Run(1.1f);
    EXPECT_EQ(Lost(m_Hero), 0);
    skills.Begin(skills.Acquire(Special), {1, 0, 0});
    // At 0.3 s the skill is within its acting time of 0.2 to 0.6 s, so the interruption meets a
    // running skill.
    m_Field.World.Run(0.3f);
    skills.Interrupt();
    EXPECT_EQ(Lost(m_Hero), 1);
}

TEST_F(AbilityNotificationsTest, AnswersToAHitTargetTheAttackerAndMayComeOnlyOnce) {
    Acquire(Wound);
    const AbilityHandler once = Acquire(Once);
    for (int i = 0; i < 2; i++) {
        DamageInfo info;
        info.Damage = 10;
        DamageSystem::ApplyDamage(m_Husk, m_Hero, info);
    }
    // Wound answers both hits with 1 point to the attacker. Once removes itself first and still
    // carries out its second callback, so 5 health come back a single time: 20 - 5 = 15.
    EXPECT_EQ(Lost(m_Husk), 2);
    EXPECT_EQ(Lost(m_Hero), 20 - 5);
    EXPECT_FALSE(once.IsValid());
}

// An empty verifier entry fits any damage, the ability's own included, so just the limit of the
// chain ends it. A blow costs 10 plus one point for each of the MaxLength answers.
TEST_F(AbilityNotificationsTest, AnAbilityThatAnswersItselfStopsAndIsNamedOnce) {
    Acquire(AnyHit);
    for (int i = 0; i < 2; i++) Strike({});
    EXPECT_EQ(Lost(m_Husk), 2 * (10 + ActionChain::MaxLength));
    // Two blows have run into the limit by now, yet the line may appear only once.
    EXPECT_THAT(m_Field.World.Lines(), testing::Contains(testing::HasSubstr("ability 17 sets itself off")).Times(1));
    MonsterActor& boss = m_Field.AddMonster(Fighters::Boss, {0, 0, 5});
    Acquire(AnyHitToo);
    DamageSystem::ApplyDamage(m_Hero, boss, {.Damage = 10});
    // The second ability adds another MaxLength points. If both answered every answer without a
    // shared limit, the number would double with each step.
    EXPECT_EQ(Lost(boss), 10 + 2 * ActionChain::MaxLength) << "two that answer each other don't multiply";

    // Here the hero is both attacker and target, so Wound's answer strikes him again. The exact
    // loss is left open; the test needs the chain to end and to cost more than the first point.
    Acquire(Wound);
    DamageSystem::ApplyDamage(m_Hero, m_Hero, {.Damage = 1});
    EXPECT_GT(Lost(m_Hero), 1);
}

}  // namespace
}  // namespace Ashvane
