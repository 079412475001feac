/*
 * Checks containers of named numbers: how modifiers change what is read, what can be written, and
 * how copies differ from shared variables. Each test starts with a pooled container filled from
 * the same four declarations. The later tests parse numbers and declarations from JSON and resolve
 * them against a container. Values are chosen so that a wrong order, a modifier applied twice or a
 * missing variable gives a different number.
 */
#include <gtest/gtest.h>

#include <array>

#include "core/pools/ObjectPool.h"
#include "engine/base/PerWorld.h"
#include "engine/data/Read.h"
#include "variables/DescribeVariables.h"
#include "variables/VariableContainer.h"

namespace Ashvane {
namespace {

// The two effects don't commute, so the result tells their order: 3 becomes 7 when doubled first,
// but 8 when one is added first.
struct Effect : Engine::Tracked {
    void Double(float& value) { value *= 2; }
    void AddOne(float& value) { value += 1; }
};

class VariablesTest : public testing::Test {
protected:
    VariablesTest() {
        // Damage01 has two digits after the shared name and Damage1 has one, which decides whether
        // modifiers of Damage reach them. Range is the one declaration that isn't enabled.
        const std::array defines{VariableDefine{true, "Damage", "d", 3}, VariableDefine{true, "Damage01", "d1", 10},
                                 VariableDefine{false, "Range", "r", 7}, VariableDefine{true, "Damage1", "d2", 20}};
        m_Container.Initialize(defines);
    }
    static float Read(const VariableContainer& container, std::string_view name) {
        float value = 0;
        // The fallback of -1 distinguishes a variable that is missing from one that is 0.
        container.GetByName(name, value, -1);
        return value;
    }
    static Variable Authored(std::string_view text) {
        Engine::Faults faults;
        // A bound number keeps this 1.5 as its default, so reading 1.5 later means that the
        // binding found no variable.
        Variable variable = 1.5f;
        Engine::Read(Engine::Json::Parse(text, "test", faults), variable, faults);
        EXPECT_FALSE(faults) << text;
        return variable;
    }

    // Stays the first member, so that it exists before the container is taken from the pool.
    Engine::WorldState m_State;
    VariableContainer& m_Container = ObjectPool<VariableContainer>::Get();
    Effect m_Effect;
    // Kept as a member because the same binding is needed again to remove the modifier or to add
    // it a second time.
    VariableModifier m_Double = Engine::Bind<&Effect::Double>(m_Effect);
};

TEST_F(VariablesTest, AModifierReachesEveryVariableOfItsNameWithTwoDigits) {
    m_Container.AddModifier("Damage", m_Double);
    EXPECT_EQ(Read(m_Container, "Damage"), 6);
    EXPECT_EQ(Read(m_Container, "Damage01"), 20);
    EXPECT_EQ(Read(m_Container, "Damage1"), 20);  // one digit only: a name of its own
    float source = 0;
    // The source is the value before modifiers: still 3, although reading gives 6.
    EXPECT_TRUE(m_Container.GetSourceByName("Damage", source));
    EXPECT_EQ(source, 3);
    m_Container.RemoveModifier("Damage", m_Double);
    EXPECT_EQ(Read(m_Container, "Damage"), 3);
    EXPECT_EQ(Read(m_Container, "Damage01"), 10);
}

TEST_F(VariablesTest, AModifierWorksOnceAndAfterThoseAddedBefore) {
    m_Container.AddModifier("Damage", m_Double);
    m_Container.AddModifier("Damage", Engine::Bind<&Effect::AddOne>(m_Effect));
    EXPECT_EQ(Read(m_Container, "Damage"), 7);
    // Adding it again moves it to the end instead of applying it twice: (3 + 1) * 2 = 8. Ignoring
    // the call would leave 7, and applying it twice would give 14.
    m_Container.AddModifier("Damage", m_Double);
    EXPECT_EQ(Read(m_Container, "Damage"), 8);
}

TEST_F(VariablesTest, OnlyAnExactNameCanBeWritten) {
    // None of these may be taken for Damage: not an empty name, digits, a lone extra digit or
    // another case. Range is refused because it isn't enabled.
    for (const std::string_view name : {"", "0", "Damage0", "Range", "damage"}) {
        EXPECT_FALSE(m_Container.SetByName(name, 99)) << name;
    }
    EXPECT_EQ(Read(m_Container, "Damage"), 3);
    m_Container.AddModifier("Damage", m_Double);
    // Writing replaces the source and keeps the modifiers, so 5 is read as 10.
    EXPECT_TRUE(m_Container.SetByName("Damage", 5));
    EXPECT_EQ(Read(m_Container, "Damage"), 10);
}

TEST_F(VariablesTest, ACopyKeepsTheValuesAtTheTimeOfCopying) {
    m_Container.AddModifier("Damage", m_Double);
    VariableContainer& copy = m_Container.Copy();
    m_Container.SetByName("Damage", 100);
    m_Container.RemoveModifier("Damage", m_Double);
    // The copy still reads 3 * 2 = 6, untouched by the new value and by the removal of the
    // modifier.
    EXPECT_EQ(Read(copy, "Damage"), 6);
    EXPECT_EQ(Read(copy, "Damage1"), 20);
}

TEST_F(VariablesTest, SharedVariablesFollowTheirGiverAlsoAfterItsEnd) {
    VariableContainer &copied = m_Container.Copy(), &shared = m_Container.Copy();
    m_Container.SetByName("Damage", 4);
    copied.CopyValueFrom(m_Container);
    shared.CopyReferenceFrom(m_Container);
    // The copied values stay at 4, while the shared variable follows both changes: 5 * 2 = 10.
    m_Container.SetByName("Damage", 5);
    m_Container.AddModifier("Damage", m_Double);
    EXPECT_EQ(Read(copied, "Damage"), 4);
    EXPECT_EQ(Read(shared, "Damage"), 10);

    ObjectPool<VariableContainer>::Release(&m_Container);
    VariableContainer& next = ObjectPool<VariableContainer>::Get();
    // The pool hands out the same object again. Variables that others share must therefore survive
    // its release and its next initialization, without showing up in the new container.
    EXPECT_EQ(&next, &m_Container);
    const std::array defines{VariableDefine{true, "Heal", "h", 1}};
    next.Initialize(defines);
    EXPECT_EQ(Read(next, "Heal"), 1);
    EXPECT_EQ(Read(next, "Damage"), -1);
    EXPECT_EQ(Read(shared, "Damage"), 10);
}

TEST_F(VariablesTest, AnAuthoredNumberIsPlainOrBoundWithItsDefaultAsFallback) {
    m_Container.AddModifier("Damage", m_Double);
    EXPECT_EQ(Authored("2.5").FloatValue(m_Container), 2.5f);
    EXPECT_EQ(Authored("\"$d\"").FloatValue(m_Container), 6);
    EXPECT_EQ(Authored("\"$r\"").FloatValue(m_Container), 1.5f);  // its declaration isn't enabled
    // No variable has the GUID "x", so the number stored beside it counts.
    EXPECT_EQ(Authored(R"({"m_GUID": "x", "m_Value": 8})").FloatValue(m_Container), 8);
    // Cut toward zero; rounding down would give -3.
    EXPECT_EQ(Variable(-2.7f).IntValue(m_Container), -2);
}

TEST_F(VariablesTest, WrongFormsAreFaults) {
    for (const std::string_view text : {"\"Damage\"", "\"$\"", "true", "[1]", R"({"Value": 1})"}) {
        // New for each text, so that a fault from one form can't hide that the next was accepted.
        Engine::Faults faults;
        Variable variable;
        Engine::Read(Engine::Json::Parse(text, "test", faults), variable, faults);
        EXPECT_TRUE(faults) << text;
    }
}

TEST_F(VariablesTest, ADeclarationMayBeJustItsName) {
    Engine::Faults faults;
    std::vector<VariableDefine> defines;
    const std::string_view text = R"(["Power", {"Name": "Push", "GUID": "p", "Value": 2}])";
    Engine::Read(Engine::Json::Parse(text, "test", faults), defines, faults);
    ASSERT_FALSE(faults);
    VariableContainer& container = ObjectPool<VariableContainer>::Get();
    container.Initialize(defines);
    container.SetByName("Power", 9);
    // A declaration that is only a name can also be bound by that name, as if it were its GUID.
    EXPECT_EQ(Authored("\"$Power\"").FloatValue(container), 9);
    EXPECT_EQ(Authored("\"$p\"").FloatValue(container), 2);
}

}  // namespace
}  // namespace Ashvane
