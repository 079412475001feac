/*
 * Shows how an entry's "kind" decides which class derived from Action is made. Classes are
 * registered under a name first; then Make builds them from Json, Of and Find look up their
 * registration, and Write and Copy work through the base class. Mistakes in entries go to the
 * faults, while mistakes in code throw Error.
 */
#include "engine/data/Kinds.h"

#include <gmock/gmock.h>

#include "engine/base/Error.h"

namespace Ashvane::Engine {
namespace {

using testing::ElementsAre;

struct Action {
    virtual ~Action() = default;
};
struct Hit : Action {
    int Damage = 1;
};
struct Sequence : Action {
    std::vector<std::unique_ptr<Action>> Steps;
};
struct Idle : Action {};
// Derived from Action but never registered, for the test of what is refused.
struct Unlisted : Action {};

}  // namespace
}  // namespace Ashvane::Engine

DESCRIBE(Ashvane::Engine::Hit, (), Damage);
DESCRIBE(Ashvane::Engine::Sequence, (), Steps);

namespace Ashvane::Engine {
namespace {

class KindsTest : public testing::Test {
protected:
    KindsTest() {
        // Registering the same class under the same name again must do no harm; only another class
        // under a taken name throws.
        for (int twice = 0; twice < 2; ++twice) {
            Kinds<Action>::Add<Hit>("Hit");
            Kinds<Action>::Add<Sequence>("Sequence");
            Kinds<Action>::Add<Idle>("Idle");
        }
    }

    // Faults from parsing and from making gather in the same m_Faults, which keeps them over
    // several calls within a test.
    std::unique_ptr<Action> Make(std::string_view text) {
        return Kinds<Action>::Make(Json::Parse(text, "Husk.json", m_Faults), m_Faults);
    }

    // As a member it is constructed before the constructor's body registers the kinds.
    WorldState m_World;
    Faults m_Faults;
};

TEST_F(KindsTest, MakeTheClassThatAnEntryNames) {
    const char* const text = R"({"kind":"Sequence","Steps":[{"kind":"Hit","Damage":5},{"kind":"Idle"}]})";
    const auto action = Make(text);
    EXPECT_THAT(m_Faults.Texts, ElementsAre());
    ASSERT_EQ(Kinds<Action>::Of(*action), Kinds<Action>::Find("Sequence"));
    // Casts to references throw std::bad_cast when the class is wrong, so a wrong kind fails the
    // test instead of leading to a null pointer.
    EXPECT_EQ(dynamic_cast<Hit&>(*dynamic_cast<Sequence&>(*action).Steps[0]).Damage, 5);
    EXPECT_EQ(Write(action).Text(), text);
    EXPECT_EQ(Write(Kinds<Action>::Copy(*action, {})).Text(), text);

    // A kind that needs no members may be given as just its name.
    EXPECT_NE(dynamic_cast<Idle*>(Make("\"Idle\"").get()), nullptr);
    EXPECT_THAT(m_Faults.Texts, ElementsAre());
}

TEST_F(KindsTest, MistakesInEntriesAreReported) {
    // The sequence is made in spite of its bad steps, and reading goes on after each of them. Only
    // three of the four steps are reported, as the null is accepted without a fault.
    EXPECT_NE(Make(R"({"kind":"Sequence","Steps":[{"kind":"Hti"},{"Damage":5},{"kind":"Idle","Damage":5},null]})"),
              nullptr);
    EXPECT_THAT(
        m_Faults.Texts,
        ElementsAre("Husk.json: /Steps/0/kind: unknown kind \"Hti\", valid: Hit, Idle, Sequence",
                    "Husk.json: /Steps/1: it doesn't say its \"kind\"", "Husk.json: /Steps/2/Damage: unknown member"));
}

TEST_F(KindsTest, UnregisteredClassesAndRepeatedKindsAreRefused) {
    EXPECT_THROW(Kinds<Action>::Add<Unlisted>("Hit"), Error);
    EXPECT_EQ(Kinds<Action>::Of(Unlisted()), nullptr);
    EXPECT_THROW(Kinds<Action>::Copy(Unlisted(), {}), Error);
}

}  // namespace
}  // namespace Ashvane::Engine
