#include "abilities/GodlikeDirector.h"

#include <gtest/gtest.h>

#include "abilities/BuffDirector.h"
#include "abilities/SkillDirector.h"
#include "actors/Battlefield.h"
#include "combat/DamageSystem.h"
#include "levels/GameEvents.h"

namespace Ashvane {
namespace {

constexpr int Word = 1, Storm = 2, Wings = 3;

TestAbilities Abilities() {
    const std::string skill =
        R"({"kind": "Ability_InitiativeSkill", "Duration": 0.4, "ActingTime": [0.1, 0.2], "ID": )";
    return {
        .Assets = {skill + "1}", skill + "2}", R"({"kind": "Ability_Passivity", "ID": 3, "Duration": 1})"},
        .Skills = {{.ID = Word, .Type = Tables::SkillType::Godlike}, {.ID = Storm, .Type = Tables::SkillType::Godlike}},
        .Buffs = {{.ID = Wings}},
        .GodEnergies = {{Tables::GodType::Zeus, 100, 4}},
        .Global = {.GodlikeMakeDamageValue = 10, .GodlikeTakeDamageValue = 0.5f}};
}

class GodlikeDirectorTest : public testing::Test {
protected:
    GodlikeDirectorTest() { m_Godlike.Acquire(Tables::GodType::Zeus, Word, Storm, nullptr); }
    void SetEnergy(float energy) { m_Hero.Attribute().SetValue(AttributeType::GodEnergy, energy); }
    float Gain(float damage, DamageType type = DamageType::NormalAttack) {
        SetEnergy(0);
        DamageInfo info;
        info.Damage = damage;
        info.DamageType = type;
        DamageSystem::ApplyDamage(m_Hero, m_Husk, info);
        return m_Godlike.CurrentEnergy();
    }
    int Performs() const { return m_Hero.SkillDirector().CurrentSkill().ID; }
    void Run(float seconds) { m_Field.World.Run(seconds); }

    Battlefield m_Field{0.2f, Abilities()};
    PlayerActor& m_Hero = m_Field.AddHero();
    MonsterActor& m_Husk = m_Field.AddMonster(Fighters::Husk, {0, 0, 3});
    GodlikeDirector& m_Godlike = m_Hero.Godlike();
};

TEST_F(GodlikeDirectorTest, OneSlotPaysTheLesserSkillAndAFullBarTheGreater) {
    const struct {
        float Energy;
        bool Begins;
        int Skill;
        float Left;
    } cases[] = {{24, false, 0, 24}, {25, true, Word, 0}, {99, true, Word, 74}, {100, true, Storm, 0}};
    for (const auto& [energy, begins, skill, left] : cases) {
        SetEnergy(energy);
        EXPECT_EQ(m_Godlike.Begin({}), begins) << energy;
        EXPECT_EQ(Performs(), skill);
        EXPECT_EQ(m_Godlike.CurrentEnergy(), left);
        SetEnergy(100);
        EXPECT_EQ(m_Godlike.Begin({}), !begins) << "while it still works";
        Run(0.5f);
        m_Hero.SkillDirector().Interrupt();
    }
}

TEST_F(GodlikeDirectorTest, BlowsAndWoundsFillTheBar) {
    EXPECT_EQ(Gain(10), 1);  // 25 / 29
    EXPECT_EQ(Gain(2), 0);
    EXPECT_EQ(Gain(10, DamageType::Godlike), 0);
    m_Hero.Attribute().SetValue(AttributeType::GodEnergyMultiplier, 2);
    EXPECT_EQ(Gain(10), 3);
    m_Hero.Attribute().SetValue(AttributeType::GodEnergyMultiplier, 0);

    SetEnergy(0);
    DamageInfo wound;
    wound.Damage = 10;
    DamageSystem::ApplyDamage(m_Husk, m_Hero, wound);
    EXPECT_EQ(m_Godlike.CurrentEnergy(), 5);
}

TEST_F(GodlikeDirectorTest, NoEnergyIsGainedWhileTheSkillsBuffLasts) {
    SetEnergy(50);
    m_Godlike.Begin({});
    m_Hero.BuffDirector().Acquire(Wings, *m_Hero.SkillDirector().CurrentSkill().Ability().Ability());
    Run(0.6f);
    EXPECT_FALSE(m_Hero.SkillDirector().IsExecutingSkill());
    EXPECT_TRUE(m_Godlike.IsGodlikeState());
    EXPECT_EQ(Gain(10), 0);
    Run(0.6f);
    EXPECT_EQ(Gain(10), 1);
}

TEST_F(GodlikeDirectorTest, EnergyGrowsDuringAFightAndIsLostAfterIt) {
    m_Hero.Attribute().SetValue(AttributeType::GodEnergyRecover, 0.02f);  // 2 points a second, 0.04 in each step
    EventDispatcher<GameEvent::EncounterBattleBegin>::Invoke({});
    Run(5.1f);
    EXPECT_EQ(m_Godlike.CurrentEnergy(), 10);
    EventDispatcher<GameEvent::EncounterBattleEnd>::Invoke({});
    EXPECT_EQ(m_Godlike.CurrentEnergy(), 0);
    Run(1.1f);
    EXPECT_EQ(m_Godlike.CurrentEnergy(), 0);

    EventDispatcher<GameEvent::EncounterBattleBegin>::Invoke({});
    m_Godlike.Deprive();
    Run(1.1f);
    EXPECT_EQ(m_Godlike.MaxEnergy(), 0);
    EXPECT_FALSE(m_Godlike.HasAcquired());
    m_Godlike.Acquire(Tables::GodType::Hermes, Word, Storm, nullptr);  // this god has no energy row
    EXPECT_FALSE(m_Godlike.HasAcquired());
}

}  // namespace
}  // namespace Ashvane
