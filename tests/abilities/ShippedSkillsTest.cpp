#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "abilities/ShippedStage.h"

namespace Ashvane {
namespace {

constexpr int Artemis = 1, Felix = 2;

// All skills of the game's heroes and monsters, and the buffs that no wish gives.
class ShippedSkillsTest : public testing::Test, public Engine::Tracked {
public:
    void OnTakeDamage(const DamageResult& result) { m_Taken.push_back(result.Damage); }

protected:
    static float DamageOf(const Tables::Skill& row) { return row.VariableValue0 * row.VariableValue1; }

    ShippedStage m_Stage;
    std::vector<float> m_Taken;  // damage taken by the hero
};

TEST_F(ShippedSkillsTest, HeroesStrikeAsHardAsTheirRowsSay) {
    for (const int role : {Artemis, Felix}) {
        PlayerActor& hero = m_Stage.Enter(role);
        for (const float distance : {2.0f, 5.0f}) m_Stage.AddFoe({0, 0, distance});
        const int first = role * 1000 + 10000;  // the ids of a hero's skills begin here
        for (const Tables::Skill& row : ShippedStage::Rows().Skill) {
            if (row.ID < first || row.ID >= first + 1000) continue;
            SCOPED_TRACE(row.ID);
            hero.SetPosition({});
            hero.SetForward({0, 0, 1});
            m_Stage.Hits.clear();
            m_Stage.Perform(hero.SkillDirector().Acquire(row.ID));
            EXPECT_THAT(m_Stage.Hits, testing::Contains(testing::Field(&ShippedStage::Hit::Damage, DamageOf(row))));
            for (const auto& foe : ShippedStage::Foes())
                foe->SetPosition({0, 0, &foe == &ShippedStage::Foes()[0] ? 2.0f : 5.0f});
        }
    }
}

TEST_F(ShippedSkillsTest, EveryBlowThatHitsShakesTheView) {
    PlayerActor& hero = m_Stage.Enter(Felix);
    for (int blow = 0; blow < 3; blow++) {
        m_Stage.AddFoe({0, 0, 2});
        hero.SetPosition({});
        hero.SkillDirector().Begin(hero.SpecialAttack, {0, 0, 1});
        bool isShaken = false;
        for (int frame = 0; frame < 100; frame++) {
            m_Stage.World.Frame();
            isShaken |= Length(m_Stage.ViewShake->Offset) > 0;
        }
        EXPECT_TRUE(isShaken) << blow;
    }
}

TEST_F(ShippedSkillsTest, MonstersStrikeAsHardAsTheirRowsSay) {
    PlayerActor& hero = m_Stage.Enter(Felix);
    hero.OnTakeDamageBefore += Engine::Bind<&ShippedSkillsTest::OnTakeDamage>(*this);
    MonsterActor& foe = m_Stage.AddFoe({0, 0, 2.2f});
    for (const Tables::Skill& row : ShippedStage::Rows().Skill) {
        if (row.ID < 30000) continue;
        SCOPED_TRACE(row.ID);
        hero.Attribute().SetValue(AttributeType::CurrentHealth, 120);
        hero.SetPosition({});
        foe.SetPosition({0, 0, 2.2f});
        m_Taken.clear();
        const SkillAbility skill = foe.SkillDirector().Acquire(row.ID);
        foe.SkillDirector().Begin(skill, {0, 0, -1});
        m_Stage.World.Run(3);
        EXPECT_THAT(m_Taken, testing::Contains(DamageOf(row)));
    }
}

TEST_F(ShippedSkillsTest, ADashShakesOffTheWardensMace) {
    PlayerActor& hero = m_Stage.Enter(Felix);
    MonsterActor& foe = m_Stage.AddFoe({0, 0, 2.4f});
    const SkillAbility mace = foe.SkillDirector().Acquire(30902);
    foe.SkillDirector().Begin(mace, {0, 0, -1});
    m_Stage.World.Run(1.2f);
    EXPECT_LT(ShippedStage::Has(hero, AttributeType::MoveSpeedMultiplier), 1);
    hero.Dash().Dash({1, 0, 0});
    EXPECT_EQ(ShippedStage::Has(hero, AttributeType::MoveSpeedMultiplier), 1);
    EXPECT_EQ(ShippedStage::Buff(hero, 40001), nullptr);
}

}  // namespace
}  // namespace Ashvane
