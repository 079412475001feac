/*
 * Checks passive abilities, which change other abilities, attributes, skills or the look of the
 * hero while he holds them. The tests acquire them by number, compare the values, then deprive
 * them and expect the former state. Most carry a variable "Power" of 2 that feeds the change, so a
 * result shows as a sum who contributed to it. The damage and dash test instead depends on the
 * order and timing of wounds and dashes.
 */
#include <gtest/gtest.h>

#include "abilities/AbilityDescriptor.h"
#include "abilities/AbilityDirector.h"
#include "abilities/AbilityTag.h"
#include "abilities/DashDirector.h"
#include "abilities/GameEvents.h"
#include "abilities/SkillDirector.h"
#include "actors/Battlefield.h"
#include "combat/DamageSystem.h"
#include "engine/render/Renderer.h"
#include "engine/scene/SceneObject.h"

namespace Ashvane {
namespace {

// The passivities are inserted into a JSON list, so one ability may get several, separated by
// commas, as Lend does.
std::string Passive(int id, const std::string& passivities) {
    return R"({"kind": "Ability_Passivity", "Variables": [{"Name": "Power", "GUID": "Power", "Value": 2}], "ID": )" +
           std::to_string(id) + R"(, "Passivity": [)" + passivities + "]}";
}

std::string Skill(int id) {
    return R"({"kind": "Ability_InitiativeSkill", "Duration": 0.1,
               "Variables": [{"Name": "Power", "GUID": "Power", "Value": 2}], "ID": )" +
           std::to_string(id) + "}";
}

// Teach names OtherBlow as the digit 2 in its JSON, so the two must be changed together.
constexpr int Blow = 1, OtherBlow = 2, Sharpen = 3, Mark = 4, Speed = 5, Teach = 6, Cure = 7, Hide = 8, Dash = 9,
              Grow = 10, Lend = 11, SharpenAll = 12;

TestAbilities Abilities() {
    // This filter restricts a passivity to normal attacks. Sharpen and Mark use it and so leave
    // themselves alone, while SharpenAll has an empty filter entry that fits itself as well.
    const std::string blows = R"("TargetAbility": [{"m_SkillType": "NormalAttack"}])";
    return {
        .Assets = {Skill(Blow), Skill(OtherBlow),
                   Passive(Sharpen, R"({"kind": "AbilityPassivity_ModifyVariable", "VariableName": "Power",
                                            "ModifyVariableValue": "$Power", )" +
                                        blows + "}"),
                   Passive(Mark, R"({"kind": "AbilityPassivity_AddAbilityTag", "Tag": ["Thunder"], )" + blows + "}"),
                   Passive(Speed, R"({"kind": "AbilityPassivity_ModifyAttribute",
                                          "Attribute": "MoveSpeedMultiplier", "AttributeModifier": "$Power"})"),
                   Passive(Teach, R"({"kind": "AbilityPassivity_ModifySkill", "SkillType": "NormalAttack",
                                          "NewSkills": [2]})"),
                   Passive(Cure, R"({"kind": "AbilityPassivity_CureHPJustLostWhenDash", "TimeThreshold": 1,
                                         "CurePercent": 0.5})"),
                   Passive(Hide, R"({"kind": "AbilityPassivity_HidePlayerAndUI"})"), Skill(Dash),
                   Passive(Grow, R"({"kind": "AbilityPassivity_ModifyAttributeByOther", "ModifyAttribute": "MaxHealth",
                                         "SourceAttribute": "MaxHealth", "ConversionRote": 0.1})"),
                   Passive(Lend, R"({"kind": "AbilityPassivity_ModifyAttributeByOther",
                                         "ModifyAttribute": "MaxHealth", "SourceAttribute": "MaxGodEnergy",
                                         "ConversionRote": 1},
                                    {"kind": "AbilityPassivity_ModifyAttributeByOther",
                                         "ModifyAttribute": "MaxGodEnergy", "SourceAttribute": "MaxHealth",
                                         "ConversionRote": 1})"),
                   Passive(SharpenAll, R"({"kind": "AbilityPassivity_ModifyVariable", "VariableName": "Power",
                                               "ModifyVariableValue": "$Power", "TargetAbility": [{}]})")},
        .Skills = {{.ID = Blow, .Type = Tables::SkillType::NormalAttack},
                   {.ID = OtherBlow, .Type = Tables::SkillType::NormalAttack}},
        .Role = {.NormalAttackAbility = {Blow}, .DashAbilityID = Dash, .DashCount = 5}};
}

class AbilityPassivitiesTest : public testing::Test {
protected:
    AbilityHandler Acquire(int id) {
        const AbilityHandler ability = m_Hero.AbilityDirector().CreateHandler({.ID = id}, &m_Hero);
        ability.Acquire();
        return ability;
    }
    // The result is 0 if the variable isn't written, which differs from the default of 2.
    static float Power(const AbilityHandler& ability) {
        float value = 0;
        ability.GetVariable("Power", value);
        return value;
    }
    float Has(AttributeType attribute) const { return m_Hero.Attribute().GetValue(attribute); }

    Battlefield m_Field{0.2f, Abilities()};
    PlayerActor& m_Hero = m_Field.AddHero();
};

// The first blow came with the hero, before Sharpen, and the other is acquired after it; both must
// be changed.
TEST_F(AbilityPassivitiesTest, OtherAbilitiesAreChangedAsLongAsItIsHeldWheneverTheyCome) {
    AbilityHandler sharpen = Acquire(Sharpen);
    const AbilityHandler early = m_Hero.NormalAttacks[0].Ability();
    const AbilityHandler late = m_Hero.SkillDirector().Acquire(OtherBlow).Ability();
    // The variable is raised after the change was applied, and the blows follow: 2 of their own +
    // 3 = 5. Sharpen itself keeps 3, as it is no normal attack.
    sharpen.SetVariable("Power", 3);
    EXPECT_EQ(Power(early), 5);
    EXPECT_EQ(Power(late), 5);
    EXPECT_EQ(Power(sharpen), 3);
    sharpen.Deprive();
    EXPECT_EQ(Power(early), 2);
    EXPECT_EQ(Power(late), 2);
}

// Both marks name the same tag, but the blow carries it only on behalf of the first. When that one
// goes the tag goes too, although the second is still held.
TEST_F(AbilityPassivitiesTest, AMarkEndsWithTheFirstAbilityThatGaveIt) {
    const AbilityHandler blow = m_Hero.NormalAttacks[0].Ability();
    AbilityHandler first = Acquire(Mark);
    const AbilityHandler second = Acquire(Mark);
    EXPECT_EQ(blow.Tag().DamageTag(), DamageTag::Thunder);
    EXPECT_EQ(second.Tag().DamageTag(), DamageTag::None);
    first.Deprive();
    EXPECT_EQ(blow.Tag().DamageTag(), DamageTag::None);
}

// The speed starts at 1 and gets 5 from the first ability and 2 from the second. Depriving the
// first must take back its present 5, not the 2 it began with.
TEST_F(AbilityPassivitiesTest, TwoOfAKindTakeBackTheirOwn) {
    AbilityHandler first = Acquire(Speed), second = Acquire(Speed);
    first.SetVariable("Power", 5);
    EXPECT_EQ(Has(AttributeType::MoveSpeedMultiplier), 1 + 5 + 2);
    first.Deprive();
    EXPECT_EQ(Has(AttributeType::MoveSpeedMultiplier), 1 + 2);
    second.Deprive();
    EXPECT_EQ(Has(AttributeType::MoveSpeedMultiplier), 1);
}

// The source of the rise is the attribute being raised, so the share is taken of the value without
// it: 10% once, not again and again.
TEST_F(AbilityPassivitiesTest, AValueMayRiseByAShareOfItself) {
    const float health = Has(AttributeType::MaxHealth);
    AbilityHandler grow = Acquire(Grow);
    EXPECT_FLOAT_EQ(Has(AttributeType::MaxHealth), health * 1.1f);
    grow.Deprive();
    m_Hero.Attribute().SetValue(AttributeType::MaxGodEnergy, 50);
    Acquire(Lend);  // two values that raise each other
    // The exchange has to come to rest. With a health of 300, health ends at 300 + 50 + 300 = 650
    // and energy at 50 + 300 + 50 = 400.
    EXPECT_EQ(Has(AttributeType::MaxHealth), health + 50 + health);
    EXPECT_EQ(Has(AttributeType::MaxGodEnergy), 50 + health + 50);
    const AbilityHandler sharpen = Acquire(SharpenAll);
    Acquire(SharpenAll);
    // Two abilities that fit themselves and each other add their plain 2 each, so the sum is 6.
    // Adding the already raised values would never settle.
    EXPECT_EQ(Power(sharpen), 2 + 2 + 2);
}

// The replacement is undone in two ways: by depriving the ability, which brings the first blow
// back, and by clearing the hero while it is still in force.
TEST_F(AbilityPassivitiesTest, ClearingAHeroRemovesReplacedSkills) {
    AbilityHandler teach = Acquire(Teach);
    EXPECT_EQ(m_Hero.NormalAttacks[0].ID, OtherBlow);
    teach.Deprive();
    EXPECT_EQ(m_Hero.NormalAttacks[0].ID, Blow);
    Acquire(Teach);
    m_Hero.Clear();
    EXPECT_TRUE(m_Hero.SkillDirector().Skills().empty());
    // The callback runs for an ability that is still there, so the test fails if one is left.
    m_Hero.AbilityDirector().Foreach([](IAbilityBehaviour&) { ADD_FAILURE(); });
}

// The last wound is 40 and the share 0.5, so the first dash gives back 20 and nothing for the
// wound of 10 before it. The five charges cover the three dashes.
TEST_F(AbilityPassivitiesTest, ADashHealsOnlyTheLastWoundAndOnlyForASecond) {
    Acquire(Cure);
    MonsterActor& husk = m_Field.AddMonster(Fighters::Husk, {5, 0, 0});
    const auto wound = [&](float damage) {
        DamageInfo info;
        info.Damage = damage;
        DamageSystem::ApplyDamage(husk, m_Hero, info);
    };
    wound(10);
    wound(40);
    m_Field.World.Run(0.8f);
    m_Hero.Dash().Dash({});
    EXPECT_EQ(Has(AttributeType::CurrentHealth), 300 - 50 + 20);
    m_Field.World.Run(0.2f);
    m_Hero.Dash().Dash({});
    // A second dash must not heal the same wound again, so health stays at 270.
    EXPECT_EQ(Has(AttributeType::CurrentHealth), 270);
    // The dash of 0.1 s is over before the next wound lands.
    m_Field.World.Run(0.2f);
    wound(40);
    // 1.1 s is past the threshold of 1 s, so this wound of 40 stays: 270 - 40 = 230.
    m_Field.World.Run(1.1f);
    m_Hero.Dash().Dash({});
    EXPECT_EQ(Has(AttributeType::CurrentHealth), 230);
}

TEST_F(AbilityPassivitiesTest, AHiddenHeroHasNoButtonsAndCantUseAbilities) {
    // It starts as true, so the first check can only pass if an event has really brought false.
    bool shown = true;
    const auto see = [&](const GameEvent::ControlBattleButtons& event) { shown = event.DisplayControlButtons; };
    EventDispatcher<GameEvent::ControlBattleButtons>::AddListener(Engine::BindClosure(m_Hero, see));
    const Engine::Renderer& body = *m_Hero.Object().Below<Engine::Renderer>()[0];
    AbilityHandler hide = Acquire(Hide);
    // One expectation covers three conditions: it holds only if the buttons are gone, the body
    // isn't drawn and the tag is set. The check after Deprive needs the opposite of all three.
    EXPECT_FALSE(shown || body.Enabled() || !m_Hero.HasAllTag(ActorTag::SilenceAbility));
    hide.Deprive();
    EXPECT_TRUE(shown && body.Enabled() && !m_Hero.HasAnyTag(ActorTag::SilenceAbility));
}

}  // namespace
}  // namespace Ashvane
