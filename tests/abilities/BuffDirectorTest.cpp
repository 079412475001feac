/*
 * Checks how buffs are attached to an actor, repeated, listed and ended. The hero's ability gives
 * them and a husk bears them; table rows choose the overlay rule and supply the duration of 1 s.
 * Tests give a buff, let time run and look at the list of the husk's running buffs. The list has
 * to be empty again before the next buff is looked up at index 0.
 */
#include "abilities/BuffDirector.h"

#include <gtest/gtest.h>

#include "abilities/AbilityDescriptor.h"
#include "abilities/AbilityDirector.h"
#include "abilities/IAbilityBehaviour.h"
#include "actors/Battlefield.h"

namespace Ashvane {
namespace {

using Tables::OverlayType;

// The JSON below writes Giver, Moment and Echo as the digits 1, 6 and 7, so both places must
// agree.
constexpr int Giver = 1, Same = 2, Anew = 3, Longer = 4, Renewed = 5, Moment = 6, Echo = 7;

// The duration is read from a variable without a value here; the table row provides it. "Power"
// gets none from the row either, so a value there comes from the giver.
std::string Buff(int id) {
    return R"({"kind": "Ability_Passivity", "Duration": "$Duration", "Variables": ["Duration", "Power"], "ID": )" +
           std::to_string(id) + "}";
}

TestAbilities Abilities() {
    TestAbilities abilities{.Assets = {R"({"kind": "Ability_Passivity", "ID": 1, "Variables":
                                           [{"Name": "Power", "GUID": "Power", "Value": 8}]})",
                                       R"({"kind": "Ability_TimeDriven", "ID": 6})",
                                       R"({"kind": "Ability_TimeDriven", "ID": 7, "Duration": 1, "OnStart": [
                                           {"kind": "AbilityAction_AttachBuff", "BuffID": 7}]})"},
                            .Buffs = {{.ID = Moment}, {.ID = Echo}}};
    // These four share one text and differ only in their overlay rule, so a different outcome is
    // due to the rule alone.
    const std::pair<int, OverlayType> buffs[] = {{Same, OverlayType::DontOverlay},
                                                 {Anew, OverlayType::Override},
                                                 {Longer, OverlayType::OverlayDuration},
                                                 {Renewed, OverlayType::OverlayLevel}};
    for (const auto& [id, overlay] : buffs) {
        abilities.Assets.push_back(Buff(id));
        abilities.Buffs.push_back({.ID = id, .OverlayType = overlay, .VariableName0 = "Duration", .VariableValue0 = 1});
    }
    return abilities;
}

class BuffDirectorTest : public testing::Test {
protected:
    // The giver's ability is passed along, since the buff takes its tag, its damage maker and its
    // variables from there.
    void Give(int id) { m_Buffs.Acquire(id, *m_Giver.Ability()); }
    void Run(float seconds) { m_Field.World.Run(seconds); }

    // Later members are made from earlier ones: the buffs need the husk, and the giver needs the
    // hero.
    Battlefield m_Field{0.2f, Abilities()};
    PlayerActor& m_Hero = m_Field.AddHero();
    MonsterActor& m_Husk = m_Field.AddMonster(Fighters::Husk, {0, 0, 3});
    BuffDirector& m_Buffs = m_Husk.BuffDirector();
    AbilityHandler m_Giver = m_Hero.AbilityDirector().CreateHandler(
        {Giver, Tables::SkillType::SpecialAttack, Tables::GodType::Athena}, &m_Hero);
};

// The repeat comes halfway, after 0.5 s. Longer then has a duration of 1 + 1 = 2 s, the others
// stay at 1 s, and only Anew puts a new ability in place of the old.
TEST_F(BuffDirectorTest, ARepeatedBuffIsReplacedExtendedOrRenewedAsItsRowSays) {
    const struct {
        int Buff;
        bool IsAnew;
        float Duration;
    } cases[] = {{Same, false, 1}, {Anew, true, 1}, {Longer, false, 2}, {Renewed, false, 1}};
    for (const auto& [buff, isAnew, duration] : cases) {
        SCOPED_TRACE(buff);
        Give(buff);
        const IAbilityBehaviour* const before = m_Buffs.Buffs()[0].Ability().Ability();
        // A copy, so that it still means the first buff once the entry in the list has been
        // replaced.
        const BuffAbility first = m_Buffs.Buffs()[0];
        Run(0.5f);
        Give(buff);
        ASSERT_EQ(m_Buffs.Buffs().size(), 1u);
        // The pointers are compared only while the first buff lives, because a new ability might
        // get the address of a destroyed one.
        EXPECT_EQ(first.IsAlive() && m_Buffs.Buffs()[0].Ability().Ability() == before, !isAnew);
        EXPECT_EQ(m_Buffs.Buffs()[0].Duration(), duration);
        Run(duration + 0.1f);
        EXPECT_TRUE(m_Buffs.Buffs().empty());
    }
}

// Echo attaches buff 7, itself, when it starts. Unless the repeat is recognised during that start,
// it would go on without end.
TEST_F(BuffDirectorTest, ABuffThatAttachesItselfIsAttachedOnce) {
    Give(Echo);
    EXPECT_EQ(m_Buffs.Buffs().size(), 1u);
    Run(1.1f);
    EXPECT_TRUE(m_Buffs.Buffs().empty());
}

// The husk owns the buff, but the hero counts as the maker of its damage, and skill type and god
// type come from the giver's tag.
TEST_F(BuffDirectorTest, ABuffDealsDamageInTheNameOfItsGiver) {
    Give(Same);
    const BuffAbility& buff = m_Buffs.Buffs()[0];
    EXPECT_EQ(buff.Tag().SkillType(), Tables::SkillType::SpecialAttack);
    EXPECT_EQ(buff.Tag().GodType(), Tables::GodType::Athena);
    EXPECT_EQ(buff.Ability().Ability()->DamageMaker(), &m_Hero);
    EXPECT_EQ(buff.Ability().Ability()->Owner(), &m_Husk);
    float power = 0;
    m_Giver.SetVariable("Power", 9);  // changes nothing: the buff has copied the value
    buff.Ability().GetVariable("Power", power);
    EXPECT_EQ(power, 8);
}

// Moment has no duration and is over before Give returns, and 99 has no row, so neither may leave
// an entry. The second round repeats this after both directors were cleared.
TEST_F(BuffDirectorTest, OnlyRunningBuffsAreListed) {
    for (int round = 0; round < 2; round++) {
        Give(Moment);
        Give(99);
        EXPECT_TRUE(m_Buffs.Buffs().empty());
        Give(Same);
        const AbilityHandler other = m_Husk.AbilityDirector().CreateHandler({.ID = Same}, nullptr);
        other.Acquire();
        AbilityHandler(other).Deprive();  // another ability with the same id isn't the buff
        EXPECT_EQ(m_Buffs.Buffs().size(), 1u);
        Run(1.1f);
        EXPECT_TRUE(m_Buffs.Buffs().empty());
        m_Husk.AbilityDirector().Clear();
        m_Buffs.Clear();
    }
}

}  // namespace
}  // namespace Ashvane
