/*
 * Checks how long each kind of ability lasts and when it acts. Most assets carry actions that add
 * 1 to one of two attributes, which `First` and `Second` read as counters, and `Listen` logs the
 * signals of a skill. The tests run the world in short steps that end between the expected moments
 * rather than exactly on them, because time advances in frames.
 */
#include <gmock/gmock.h>

#include "abilities/AbilityDescriptor.h"
#include "abilities/AbilityDirector.h"
#include "abilities/IAbilityBehaviour.h"
#include "actors/Battlefield.h"
#include "effects/VFXInstance.h"
#include "effects/VFXSystem.h"

namespace Ashvane {
namespace {

using testing::ElementsAre;

// These are the IDs in the assets below, and both have to change together.
constexpr int Skill = 1, Slow = 2, Dated = 3, Endless = 4, Ticking = 5, Moment = 6, Waiting = 7, Shining = 8;

// Each action adds to an attribute, so that a test can count it.
std::string Count(const char* attribute) {
    return R"({"kind": "AbilityAction_ModifierAttribute", "AttributeModifier": 1, "Attribute": ")" +
           std::string(attribute) + R"("})";
}

// RetreatPower counts the first action of an asset and ReflectPower the second. The counters
// belong to the hero, so abilities that run in the same test add to the same ones.
TestAbilities Abilities() {
    const std::string first = Count("RetreatPower"), second = Count("ReflectPower");
    return {.Assets = {
                R"({"kind": "Ability_InitiativeSkill", "ID": 1, "Duration": 1, "SkillSpeed": 2,
                    "ActingTime": [0.2, 0.6], "State": "Attack", "OverrideEndByMove": {"Enable": true},
                    "MomentActions": [{"AtTimeMoment": 0, "Action": )" +
                    first + R"(}, {"AtTimeMoment": 0.5, "Action": )" + second + "}]}",
                R"({"kind": "Ability_InitiativeSkill", "ID": 2, "Duration": 2, "ActingTime": [0.25, 0.5]})",
                R"({"kind": "Ability_Passivity", "ID": 3, "Duration": 0})",
                R"({"kind": "Ability_NotifyDriven", "ID": 4, "Duration": 0, "Listener":
                    {"Verifier": {"kind": "AbilityNotifyVerifier_EncounterBegin"}}})",
                R"({"kind": "Ability_TickDriven", "ID": 5, "Duration": 1.2, "Interval": 0.5, "Immediately": true,
                    "OnInterval": [)" +
                    first + "]}",
                R"({"kind": "Ability_TimeDriven", "ID": 6, "OnStart": [)" + first + R"(], "OnEnd": [)" + second + "]}",
                R"({"kind": "Ability_TimeDriven", "ID": 7, "Duration": 0.5, "OnEnd": [)" + second + "]}",
                R"({"kind": "Ability_Passivity", "ID": 8, "VFX": "Shine", "VFXOffset": [0, 1, 0]})"}};
}

class AbilityKindsTest : public testing::Test, public Engine::Tracked {
protected:
    AbilityHandler Acquire(int id) {
        const AbilityHandler ability = m_Hero.AbilityDirector().CreateHandler({.ID = id}, &m_Hero);
        ability.Acquire();
        return ability;
    }
    AbilityHandler Listen(int id) {
        // The listeners are registered after the acquisition but before `BeginSkill`, so no stage
        // is missed.
        const AbilityHandler skill = Acquire(id);
        skill.RegisterSignal(AbilitySignal::SkillActingBegin, Engine::Bind<&AbilityKindsTest::OnBegin>(*this));
        skill.RegisterSignal(AbilitySignal::SkillActingEnd, Engine::Bind<&AbilityKindsTest::OnActed>(*this));
        skill.RegisterSignal(AbilitySignal::SkillEnd, Engine::Bind<&AbilityKindsTest::OnEnd>(*this));
        return skill;
    }
    void OnBegin() { m_Log.emplace_back("acts"); }
    void OnActed() { m_Log.emplace_back("has acted"); }
    void OnEnd() { m_Log.emplace_back("ends"); }
    float First() const { return m_Hero.Attribute().GetValue(AttributeType::RetreatPower); }
    float Second() const { return m_Hero.Attribute().GetValue(AttributeType::ReflectPower); }
    void Run(float seconds) { m_Field.World.Run(seconds); }

    std::vector<std::string> m_Log;
    Battlefield m_Field{0.2f, Abilities()};
    PlayerActor& m_Hero = m_Field.AddHero();
};

TEST_F(AbilityKindsTest, ASkillsStagesFollowItsSpeed) {
    const AbilityHandler skill = Listen(Skill);
    // At a speed of 2, the duration of 1 s takes 0.5 s. Acting runs from 0.2 to 0.6 of it, which
    // is 0.1 s to 0.3 s, and the second action comes at 0.25 s.
    skill.BeginSkill();
    EXPECT_TRUE(skill.CanEndByMoveNow());
    Run(0.08f);
    EXPECT_THAT(m_Log, ElementsAre());
    // The action at moment 0 has run, although the acting stage hasn't begun after 0.08 s.
    EXPECT_EQ(First(), 1);
    Run(0.06f);
    EXPECT_THAT(m_Log, ElementsAre("acts"));
    // At 0.14 s the skill is acting, and a dash can't end it until that stage is over.
    EXPECT_FALSE(skill.CanEndByDashNow());
    Run(0.2f);
    // 0.34 s have passed, beyond both the end of acting and the second action.
    EXPECT_THAT(m_Log, ElementsAre("acts", "has acted"));
    EXPECT_TRUE(skill.CanEndByDashNow());
    EXPECT_EQ(Second(), 1);
    Run(0.2f);
    EXPECT_THAT(m_Log, ElementsAre("acts", "has acted", "ends"));
    // The skill ended by itself at 0.5 s, so interrupting it must not signal a second end.
    skill.InterruptSkill();
    EXPECT_EQ(m_Log.size(), 3u);
}

TEST_F(AbilityKindsTest, ASkillEndsOnceWhenInterruptedAndSilentlyWhenTakenAway) {
    AbilityHandler skill = Listen(Skill);
    skill.BeginSkill();
    skill.InterruptSkill();
    EXPECT_THAT(m_Log, ElementsAre("ends"));
    // An interrupted skill can begin again with the same handler and listeners.
    skill.BeginSkill();
    skill.Deprive();
    // Longer than the skill would have taken, so a stage that was still pending would show up.
    Run(1);
    EXPECT_THAT(m_Log, ElementsAre("ends"));
    // `BeginSkill` doesn't run the action at moment 0 itself. Both attempts were stopped before
    // time passed, so it never ran.
    EXPECT_EQ(First(), 0);
}

TEST_F(AbilityKindsTest, TimesOfASkillAreMultipliedByItsDuration) {
    const AbilityHandler skill = Acquire(Slow);
    EXPECT_EQ(skill.GetSkillPrepareTime(), 0.5f);
    // Counted from the start of the skill, not from the end of the preparation: 0.5 of 2 s is 1 s,
    // where the acting stage ends.
    EXPECT_EQ(skill.GetSkillActingTime(), 1);
    // The skill's own Duration of 2 isn't reported as that of a buff.
    EXPECT_EQ(skill.GetBuffDuration(), 0);
}

TEST_F(AbilityKindsTest, TimedOnesLastAsTheirKindSays) {
    const AbilityHandler dated = Acquire(Dated), endless = Acquire(Endless), waiting = Acquire(Waiting);
    // With a Duration of 0, a passive ability survives its acquisition and ends when time passes,
    // whereas one that waits for notifications goes on.
    EXPECT_TRUE(dated.IsValid());
    EXPECT_FALSE(Acquire(Moment).IsValid());  // this ability begins and ends at once
    EXPECT_EQ(First(), 1);
    EXPECT_EQ(Second(), 1);
    Run(0.05f);
    EXPECT_FALSE(dated.IsValid());
    waiting.SetBuffDuration(0.8f);
    Run(0.6f);
    // 0.65 s after its acquisition, the ability is past its authored 0.5 s but within the new 0.8
    // s.
    EXPECT_TRUE(waiting.IsValid());
    Run(0.2f);
    EXPECT_FALSE(waiting.IsValid());
    // One count is from the ability that ended at once, the other from the one that has just run
    // out.
    EXPECT_EQ(Second(), 2);
    EXPECT_TRUE(endless.IsValid());
}

TEST_F(AbilityKindsTest, AnAbilityWithIntervalsTicksUntilItEnds) {
    const AbilityHandler ticking = Acquire(Ticking);
    // Immediately makes the first tick come with the acquisition. The next ones follow at 0.5 s
    // and 1 s.
    EXPECT_EQ(First(), 1);
    Run(0.6f);
    EXPECT_EQ(First(), 2);
    Run(1);
    // A fourth tick would be due at 1.5 s, but the ability ends at 1.2 s.
    EXPECT_EQ(First(), 3);
    EXPECT_FALSE(ticking.IsValid());
}

TEST_F(AbilityKindsTest, TheEffectFollowsItsOwnerAndEndsWithTheAbility) {
    AbilityHandler early = Acquire(Shining);
    m_Field.World.HoldLoads("Shine");
    early.Deprive();  // before its effect is loaded
    AbilityHandler shining = Acquire(Shining);
    // Both requests are answered now, the first for an ability that is already gone.
    m_Field.World.ReleaseLoads("Shine");
    Run(0.1f);
    // Effects are searched for below the parent of the system's `Empty` instance.
    const Engine::SceneObject& pool = SystemController::VFXSystem->Empty().GetTransform().Parent()->Object();
    const auto shown = [&] { return pool.Below<VFXInstance>(); };
    // Only the second ability's effect appears. The first must not leave one that nobody would
    // end.
    ASSERT_EQ(shown().size(), 1u);
    m_Hero.SetPosition({3, 0, 2});
    m_Field.World.Frame();
    // The hero's position plus the VFXOffset of [0, 1, 0].
    EXPECT_EQ(shown()[0]->GetTransform().Position(), (Engine::Vector3{3, 1, 2}));
    shining.Deprive();
    Run(0.1f);
    EXPECT_TRUE(shown().empty());
}

}  // namespace
}  // namespace Ashvane
