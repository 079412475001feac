/*
 * Checks how abilities come, go and are reused, as seen through their director. The fixture
 * listens to the director's events and writes each into m_Log, so that the tests can compare the
 * order of events and not just the final state. Handlers become invalid when their ability ends,
 * while a `Pinned` keeps the ability's object from being reused. The last test is about matching
 * tags and needs no battlefield.
 */
#include "abilities/AbilityDirector.h"

#include <gmock/gmock.h>

#include "abilities/AbilityAsset.h"
#include "abilities/AbilityTag.h"
#include "abilities/IAbilityBehaviour.h"
#include "actors/Battlefield.h"
#include "core/pools/Pinned.h"
#include "variables/VariableContainer.h"

namespace Ashvane {
namespace {

using testing::ElementsAre;

// 1 and 3 last until they are taken away. "Power" is given as a name alone, so it is also the
// GUID, and its value starts at 0.
TestAbilities Abilities() {
    return {.Assets = {R"({"kind": "Ability_Passivity", "ID": 1, "Variables": ["Power"]})",
                       R"({"kind": "Ability_TimeDriven", "ID": 2})",  // ends at once
                       R"({"kind": "Ability_Passivity", "ID": 3})"}};
}

class AbilityDirectorTest : public testing::Test, public Engine::Tracked {
public:
    // The second text is for an ability that has ended before its acquisition is reported.
    void OnAcquire(IAbilityBehaviour& ability) { Note(ability.IsValid() ? "acquired" : "acquired, over"); }
    void OnDeprive(IAbilityBehaviour& ability) { Note("deprived " + std::to_string(ability.AbilityAsset().ID)); }
    void OnOwnDeprive() { Note("its own"); }
    void OnSignal() { Note("signal"); }
    void OnDestroy() {
        Note("destroyed");
        EXPECT_FALSE(Create(1).IsValid());  // no ability can be created meanwhile
    }

protected:
    AbilityDirectorTest() {
        m_Director.OnAbilityAcquire += Engine::Bind<&AbilityDirectorTest::OnAcquire>(*this);
        m_Director.OnAbilityDeprive += Engine::Bind<&AbilityDirectorTest::OnDeprive>(*this);
        m_Director.OnDestroy += Engine::Bind<&AbilityDirectorTest::OnDestroy>(*this);
    }
    void Note(std::string text) { m_Log.push_back(std::move(text)); }

    // Only creates the ability. Nothing is logged until `Acquire` is called on the handler.
    AbilityHandler Create(int id) { return m_Director.CreateHandler({.ID = id}, &m_Hero); }
    AbilityHandler Acquire(int id) {
        const AbilityHandler ability = Create(id);
        ability.Acquire();
        return ability;
    }

    std::vector<std::string> m_Log;  // declared first, because the hero's end still writes to it
    Battlefield m_Field{0.2f, Abilities()};
    PlayerActor& m_Hero = m_Field.AddHero();
    AbilityDirector& m_Director = m_Hero.AbilityDirector();
};

TEST_F(AbilityDirectorTest, TellsWhenAbilitiesComeAndGo) {
    AbilityHandler ability = Acquire(1);
    ability.Ability()->OnDepriveListener() += Engine::Bind<&AbilityDirectorTest::OnOwnDeprive>(*this);
    const AbilityHandler copy = ability;
    ability.Deprive();
    EXPECT_FALSE(copy.IsValid());
    // Depriving through another handler of the same ability must not report its end again. The
    // temporary is needed because `copy` is const.
    AbilityHandler(copy).Deprive();
    // The director's listeners are told before those of the ability itself.
    EXPECT_THAT(m_Log, ElementsAre("acquired", "deprived 1", "its own"));

    m_Log.clear();
    Acquire(2);
    // Ability 2 ends while it is being acquired, so its end is reported first.
    EXPECT_THAT(m_Log, ElementsAre("deprived 2", "acquired, over"));

    m_Log.clear();
    // The same ID twice gives two separate abilities, each with its own end.
    for (const int id : {1, 3, 1}) Acquire(id);
    // `Clear` first raises OnDestroy, when the abilities are still there, and then deprives them
    // in the order in which they were acquired.
    m_Director.Clear();
    EXPECT_THAT(m_Log,
                ElementsAre("acquired", "acquired", "acquired", "destroyed", "deprived 1", "deprived 3", "deprived 1"));
}

TEST_F(AbilityDirectorTest, AnEmptyHandleHasNeutralAnswers) {
    // Zero, a negative ID and an ID without an asset all give an empty handler.
    for (const int id : {0, -3, 99}) {
        AbilityHandler none = Create(id);
        float value = 0;
        EXPECT_FALSE(none.GetVariable("Power", value, 7));
        // The fallback is written even though the call returns false.
        EXPECT_EQ(value, 7);
        EXPECT_FALSE(none.SetVariable("Power", 1));
        none.Acquire();
        none.Deprive();
        EXPECT_EQ(none.GetSkillEndBy(), SkillEndBy::Auto);
    }
    EXPECT_TRUE(m_Log.empty());
}

TEST_F(AbilityDirectorTest, APinnedAbilityIsntReused) {
    AbilityHandler ability = Acquire(1);
    ability.SetVariable("Power", 5);
    ability.RegisterSignal(AbilitySignal::SkillEnd, Engine::Bind<&AbilityDirectorTest::OnSignal>(*this));
    const AbilityHandler stale = ability;
    // Pinned before the ability is deprived, so that its object doesn't go back to the pool then.
    Pinned<IAbilityBehaviour> work = ability.Ability();
    ability.Deprive();
    EXPECT_FALSE(stale.IsValid());
    EXPECT_EQ(stale.Ability(), work.Get());  // still found, because combat refers to abilities by leases
    float power = 0;
    work->Variables().GetByName("Power", power);
    // The variables aren't disposed of while the pin lasts.
    EXPECT_EQ(power, 5);
    EXPECT_EQ(work->DamageMaker(), &m_Hero);
    // This second ability stays acquired, so later it can't be mistaken for the pooled one.
    EXPECT_NE(Acquire(1).Ability(), work.Get());

    IAbilityBehaviour* const pooled = work.Get();
    // Releasing the pin lets the object go to the pool, and the old handler loses it.
    work = nullptr;
    EXPECT_EQ(stale.Ability(), nullptr);
    const AbilityHandler next = Acquire(1);
    // The same object comes back for a new ability. The listener that was registered for SkillEnd
    // in its earlier life must be gone, or the signal below would reach the log.
    EXPECT_EQ(next.Ability(), pooled);
    m_Log.clear();
    pooled->ProcessSignal(AbilitySignal::SkillEnd);
    EXPECT_TRUE(m_Log.empty());
}

TEST_F(AbilityDirectorTest, AbilitiesOutliveTheirOwner) {
    const Pinned<IAbilityBehaviour> work = Acquire(1).Ability();
    // From here on, only the pinned ability is asked. It must answer with null or nothing instead
    // of pointing to the destroyed hero.
    Engine::DestroyNow(m_Hero.Object());
    m_Field.World.Frame();
    EXPECT_EQ(work->Director(), nullptr);
    EXPECT_EQ(work->Owner(), nullptr);
    EXPECT_EQ(work->DamageMaker(), nullptr);
    EXPECT_EQ(work->PushDirection(), std::nullopt);
}

TEST(AbilityTagTest, APatternIgnoresAddedTags) {
    using Tables::GodType;
    using Tables::SkillType;
    // None leaves the kind of skill open, while the god has to be equal and FireBall has to be
    // among the tags.
    const AbilityTag pattern(SkillType::None, GodType::Zeus, DamageTag::FireBall);
    EXPECT_TRUE(pattern.Verify({SkillType::NormalAttack, GodType::Zeus, DamageTag::FireBall | DamageTag::Thunder}));
    EXPECT_FALSE(pattern.Verify({SkillType::NormalAttack, GodType::Athena, DamageTag::FireBall}));
    AbilityTag thunder(SkillType::NormalAttack, GodType::Zeus, DamageTag::Thunder);
    thunder.AddTag(DamageTag::FireBall);
    // FireBall was added afterwards and doesn't count for the match, although `DamageTag` lists
    // it.
    EXPECT_FALSE(pattern.Verify(thunder));
    EXPECT_EQ(thunder.DamageTag(), DamageTag::Thunder | DamageTag::FireBall);
    EXPECT_EQ(thunder.DamageType(), DamageType::NormalAttack);
    EXPECT_EQ(AbilityTag(SkillType::Dash, {}, {}).DamageType(), DamageType::None);
    EXPECT_TRUE(AbilityTag().Verify(thunder));
}

}  // namespace
}  // namespace Ashvane
