#include "abilities/SkillDirector.h"

#include <gmock/gmock.h>

#include "abilities/AbilityDescriptor.h"
#include "abilities/AbilityDirector.h"
#include "abilities/AbilityTag.h"
#include "actors/AnimationDefinition.h"
#include "actors/AnimatorDirector.h"
#include "actors/Battlefield.h"
#include "engine/animation/Animator.h"

namespace Ashvane {
namespace {

using Engine::Vector3;
using testing::ElementsAre;

constexpr int First = 1, Second = 2, AllRound = 3, NoSkill = 4, Unreadable = 5, Unknown = 9;

// Skills that act from 0.1 to 0.2 s. The third one turns to the nearest target when there is none ahead.
std::string Skill(int id, const std::string& more = "") {
    return R"({"kind": "Ability_InitiativeSkill", "Duration": 0.4, "ActingTime": [0.1, 0.2], "Variables": ["Damage"],
               "AutoTargetAngle": 90, "AutoTargetDistance": 4, )" +
           more + R"("ID": )" + std::to_string(id) + "}";
}

TestAbilities Abilities() {
    return {.Assets = {Skill(First), Skill(Second), Skill(AllRound, R"("AutoTargetFallback360": true, )"),
                       R"({"kind": "Ability_Passivity", "ID": 4, "Variables":
                           [{"Name": "Damage", "GUID": "Damage", "Value": 50}]})"},
            .Skills = {{.ID = First,
                        .Type = Tables::SkillType::NormalAttack,
                        .VariableName0 = "Damage",
                        .VariableValue0 = 7,
                        .VariableName1 = "0",
                        .VariableName5 = "Nobody's"},
                       {.ID = Second},
                       {.ID = AllRound},
                       {.ID = NoSkill},
                       {.ID = Unreadable}}};
}

class SkillDirectorTest : public testing::Test, public Engine::Tracked {
protected:
    SkillDirectorTest() {
        m_Skills.OnImpact += Engine::Bind<&SkillDirectorTest::OnImpact>(*this);
        m_Skills.OnEnd += Engine::Bind<&SkillDirectorTest::OnEnd>(*this);
    }
    void OnImpact(const SkillAbility& skill) { m_Log.push_back("strikes " + std::to_string(skill.ID)); }
    void OnEnd(const SkillAbility& skill) {
        m_Log.push_back("ends " + std::to_string(skill.ID));
        if (m_Next.IsValid()) m_Skills.Begin(std::exchange(m_Next, {}), {0, 0, 1});
    }
    void Run(float seconds) { m_Field.World.Run(seconds); }

    std::vector<std::string> m_Log;
    Battlefield m_Field{0.2f, Abilities()};
    PlayerActor& m_Hero = m_Field.AddHero();
    SkillDirector& m_Skills = m_Hero.SkillDirector();
    SkillAbility m_Next;  // begun as soon as another skill ends
};

TEST_F(SkillDirectorTest, ASkillWithoutItsFileDoesntBegin) {
    for (const int id : {NoSkill, Unreadable}) {
        EXPECT_FALSE(m_Skills.Begin(m_Skills.Acquire(id), {1, 0, 0}));
        EXPECT_EQ(m_Skills.CurrentStage(), SkillStage::Invalid);
    }
    const AbilityHandler giver = m_Hero.AbilityDirector().CreateHandler({.ID = 4}, &m_Hero);
    m_Hero.ChangeSkill(Tables::SkillType::NormalAttack, {}, *giver.Ability(),
                       std::vector{First, Unreadable, NoSkill, Second});
    std::vector<int> combo;
    for (const SkillAbility& attack : m_Hero.NormalAttacks) combo.push_back(attack.ID);
    EXPECT_THAT(combo, ElementsAre(First, Second));
}

TEST_F(SkillDirectorTest, SkillsRunThroughTheirStagesOneAfterTheOther) {
    const SkillAbility first = m_Skills.Acquire(First), second = m_Skills.Acquire(Second);
    EXPECT_TRUE(m_Skills.Begin(first, {1, 0, 0}));
    EXPECT_EQ(m_Hero.Forward(), (Vector3{1, 0, 0}));
    EXPECT_EQ(m_Skills.CurrentStage(), SkillStage::Preparing);
    Run(0.14f);
    EXPECT_EQ(m_Skills.CurrentStage(), SkillStage::Acting);
    Run(0.1f);
    EXPECT_EQ(m_Skills.CurrentStage(), SkillStage::Ending);
    Run(0.2f);
    EXPECT_FALSE(m_Skills.IsExecutingSkill());
    EXPECT_THAT(m_Log, ElementsAre("strikes 1", "ends 1"));

    m_Log.clear();
    m_Skills.Begin(first, {1, 0, 0});
    m_Skills.Begin(second, {1, 0, 0});
    EXPECT_THAT(m_Log, ElementsAre("ends 1", "ends 0"));
    EXPECT_EQ(m_Skills.CurrentSkill().ID, Second);
    m_Hero.AddTag(ActorTag::SilenceAbility);
    EXPECT_FALSE(m_Skills.Begin(first, {1, 0, 0}));
    EXPECT_EQ(m_Skills.CurrentSkill().ID, Second);
}

TEST_F(SkillDirectorTest, ARunningSkillThatIsTakenAwayEnds) {
    m_Skills.Begin(m_Skills.Acquire(First), {1, 0, 0});
    Run(0.14f);
    m_Skills.Deprive(First);
    EXPECT_FALSE(m_Skills.IsExecutingSkill());
    EXPECT_THAT(m_Log, ElementsAre("strikes 1", "ends 1"));
}

TEST_F(SkillDirectorTest, AListenerOfASkillsEndMayBeginTheNextSkill) {
    const SkillAbility first = m_Skills.Acquire(First);
    for (const bool interrupted : {false, true}) {
        m_Next = m_Skills.Acquire(Second);
        m_Skills.Begin(first, {0, 0, 1});
        if (interrupted) m_Skills.Interrupt();
        Run(interrupted ? 0.04f : 0.44f);
        EXPECT_EQ(m_Skills.CurrentStage(), SkillStage::Preparing);
        EXPECT_EQ(m_Hero.Animator().Animator().LayerWeight(AnimationDefinition::Layer::OverrideLayer), 1);
        Run(0.1f);
        EXPECT_EQ(m_Skills.CurrentSkill().ID, Second);
        EXPECT_EQ(m_Skills.CurrentStage(), SkillStage::Acting);
        Run(0.5f);
        EXPECT_FALSE(m_Skills.IsExecutingSkill());
    }
    m_Next = m_Skills.Acquire(Second);
    m_Skills.Begin(first, {0, 0, 1});
    EXPECT_FALSE(m_Skills.Begin(m_Skills.Acquire(AllRound), {0, 0, 1}));
    EXPECT_EQ(m_Skills.CurrentSkill().ID, Second);
}

TEST_F(SkillDirectorTest, ASkillHasTheVariablesOfItsRowAndOfItsGiver) {
    const auto damage = [](const SkillAbility& skill) {
        float value = 0;
        skill.Ability().GetVariable("Damage", value);
        return value;
    };
    EXPECT_EQ(damage(m_Skills.Acquire(First)), 7);
    const AbilityHandler giver = m_Hero.AbilityDirector().CreateHandler({.ID = 4}, &m_Hero);
    const SkillAbility given = m_Skills.Acquire(First, Tables::GodType::Zeus, giver.Ability());
    EXPECT_EQ(damage(given), 50);
    giver.SetVariable("Damage", 60);
    EXPECT_EQ(damage(given), 60);
    EXPECT_EQ(given.Ability().Tag().GodType(), Tables::GodType::Zeus);

    EXPECT_FALSE(m_Skills.Acquire(Unknown).IsValid());
    m_Skills.Acquire(Second);
    m_Skills.Deprive(First);
    EXPECT_EQ(m_Skills.Skills().size(), 1u);
    EXPECT_FALSE(given.Ability().IsValid());
}

TEST_F(SkillDirectorTest, ASkillTurnsTheHeroToATargetWithinItsAngle) {
    const SkillAbility skill = m_Skills.Acquire(First), allRound = m_Skills.Acquire(AllRound);
    const Vector3 ahead = {0, 0, 1};
    const auto aim = [&](const SkillAbility& by) { return by.FixDirection(m_Hero.GetTransform(), ahead * 5); };
    MonsterActor& behind = m_Field.AddMonster(Fighters::Husk, {2.6f, 0, 1.5f});
    EXPECT_EQ(aim(skill), ahead) << "the monster stands 60 degrees aside, and the skill turns by 45 at most";
    behind.SetPosition({0, 0, -3});
    EXPECT_EQ(aim(skill), ahead);
    EXPECT_EQ(aim(allRound), -ahead);

    MonsterActor& far = m_Field.AddMonster(Fighters::Husk, {0.5f, 0, 2.5f});
    EXPECT_EQ(aim(skill), Normalize(far.Position()));
    MonsterActor& near = m_Field.AddMonster(Fighters::Husk, {0.5f, 0, 0.6f});
    EXPECT_EQ(aim(skill), Normalize(near.Position()));  // preferred, although it is farther from the aimed direction
    behind.SetPosition(near.Position());                // this one is offered first
    near.SetPosition({0, 0, -3});
    EXPECT_EQ(aim(skill), Normalize(behind.Position()));
    behind.ForceDie(false);
    EXPECT_EQ(aim(skill), Normalize(far.Position()));
}

}  // namespace
}  // namespace Ashvane
