/*
 * Checks how attribute values are rounded, limited, modified and announced, and how actor tags are
 * counted. The fixture gives its tests a new attribute set with a maximum health of 100 and writes
 * announced changes to a list, so that a test can compare what is read with what was reported.
 * Locomotion reads the same attributes and has to follow a multiplier that changes after it was
 * initialised. The tag test needs no world and works on a set of its own.
 */
#include "actors/AttributeProperty.h"

#include <gtest/gtest.h>

#include "actors/ActorTagSet.h"
#include "actors/LocomotionProperty.h"

namespace Ashvane {
namespace {

class AttributePropertyTest : public testing::Test, public Engine::Tracked {
public:
    void Hear(const AttributeChangeInfo& info) { m_Changes.push_back(info); }

protected:
    // The listener is bound after the maximum is set, so the list of changes starts empty whatever
    // that first call does.
    AttributePropertyTest() {
        m_Attributes.InitializeValue(AttributeType::MaxHealth, 100);
        m_Attributes.OnAttributeChange += Engine::Bind<&AttributePropertyTest::Hear>(*this);
    }
    float Health() const { return m_Attributes.GetValue(AttributeType::CurrentHealth); }

    Engine::WorldState m_World;
    AttributeProperty m_Attributes;
    std::vector<AttributeChangeInfo> m_Changes;
};

TEST_F(AttributePropertyTest, HealthIsRoundedAndKeptWithinItsLimit) {
    // Halves go to the even neighbour: 10.5 is read as 10, but 11.5 as 12.
    const struct {
        float Written, Read;
    } cases[] = {{150, 100}, {-5, 0}, {10.5f, 10}, {11.5f, 12}};
    for (const auto& [written, read] : cases) {
        m_Attributes.SetValue(AttributeType::CurrentHealth, written);
        EXPECT_EQ(Health(), read);
    }
    // A probability is neither rounded nor cut off at 1.
    m_Attributes.SetValue(AttributeType::EvadeProbability, 1.25f);
    EXPECT_EQ(m_Attributes.GetValue(AttributeType::EvadeProbability), 1.25f);
}

TEST_F(AttributePropertyTest, OnlyRealChangesAreReported) {
    // Health starts at 0 because the constructor sets just the maximum. The first write therefore
    // goes from 0 to 100, and the second finds 100 already there.
    m_Attributes.SetValue(AttributeType::CurrentHealth, 130);
    m_Attributes.SetValue(AttributeType::CurrentHealth, 100);
    m_Attributes.SetValue(AttributeType::CurrentHealth, 180);  // clamped to the present value, so nothing changes
    ASSERT_EQ(m_Changes.size(), 1u);
    EXPECT_EQ(m_Changes[0].AttributeType, AttributeType::CurrentHealth);
    EXPECT_EQ(m_Changes[0].OldValue, 0);
    EXPECT_EQ(m_Changes[0].NewValue, 100);
}

TEST_F(AttributePropertyTest, ModifiersAreAddedToWhatIsRead) {
    float more = 20;
    // A modifier is a function that is asked again at each read, so changing the captured variable
    // is enough: 100 + 20 + 0.4 is read as 120, later 100 + 30 + 0.4 as 130. None of this is
    // reported as a change.
    m_Attributes.AddModifier(1, AttributeType::MaxHealth, [&] { return more; });
    m_Attributes.AddModifier(2, AttributeType::MaxHealth, [] { return 0.4f; });
    m_Attributes.SetValue(AttributeType::CurrentHealth, 500);
    EXPECT_EQ(Health(), 120);
    more = 30;
    EXPECT_EQ(m_Attributes.GetValue(AttributeType::MaxHealth), 130);
    m_Attributes.RemoveModifier(1);
    EXPECT_EQ(m_Attributes.GetValue(AttributeType::MaxHealth), 100);
    EXPECT_EQ(m_Changes.size(), 1u);
}

TEST_F(AttributePropertyTest, AValueIsSetAlsoWhenModifiersAlreadyReachIt) {
    m_Attributes.AddModifier(1, AttributeType::MaxHealth, [] { return 20; });
    // The new value is compared with the stored 100, not with the 120 that is read. It is
    // therefore stored, and reading gives 120 + 20.
    m_Attributes.SetValue(AttributeType::MaxHealth, 120);
    EXPECT_EQ(m_Attributes.GetValue(AttributeType::MaxHealth), 140);
}

TEST_F(AttributePropertyTest, SpeedFollowsItsMultiplier) {
    LocomotionProperty locomotion;
    locomotion.Initialize(m_Attributes, 360, 5, 10);
    EXPECT_EQ(locomotion.MovementSpeed(), 5);
    // The modifier adds to a multiplier of 1, so speed becomes 5 * 1.5 and acceleration 10 * 1.5.
    m_Attributes.AddModifier(1, AttributeType::MoveSpeedMultiplier, [] { return 0.5f; });
    EXPECT_EQ(locomotion.MovementSpeed(), 7.5f);
    EXPECT_EQ(locomotion.MovementAcceleration(), 15);
}

TEST(ActorTagSetTest, ATagIsHeldUntilItIsRemovedAsOftenAsAdded) {
    ActorTagSet tags;
    tags.RemoveTag(ActorTag::Unbeatable);  // not held, so nothing happens
    tags.AddTag(ActorTag::Unbeatable);
    tags.AddTag(ActorTag::Unbeatable | ActorTag::ReflectAll);
    tags.RemoveTag(ActorTag::Unbeatable);
    EXPECT_TRUE(tags.HasAllTag(ActorTag::Unbeatable | ActorTag::ReflectAll));
    tags.RemoveTag(ActorTag::Unbeatable);
    EXPECT_FALSE(tags.HasAllTag(ActorTag::Unbeatable | ActorTag::ReflectAll));
    EXPECT_TRUE(tags.HasAnyTag(ActorTag::Unbeatable | ActorTag::ReflectAll));
    EXPECT_EQ(tags.ToString(), "ReflectAll");

    // Asking for no tag at all succeeds for "all" and fails for "any", whatever is held.
    EXPECT_TRUE(tags.HasAllTag(ActorTag::None));
    EXPECT_FALSE(tags.HasAnyTag(ActorTag::None));
    tags.AddTag(ActorTag::Birth);
    EXPECT_TRUE(tags.HasAllTag(ActorTag::Transparency));
    tags.RemoveTag(ActorTag::Death);  // the same flags
    EXPECT_FALSE(tags.HasAnyTag(ActorTag::Birth));

    // A flag's count doesn't go beyond 255, so 255 removals undo even 300 additions.
    for (int i = 0; i < 300; i++) tags.AddTag(ActorTag::All);
    EXPECT_TRUE(tags.HasAllTag(ActorTag::All));
    for (int i = 0; i < 255; i++) tags.RemoveTag(ActorTag::All);
    EXPECT_EQ(ActorTag(tags), ActorTag::None);
}

}  // namespace
}  // namespace Ashvane
