#include "actors/AnimatorDirector.h"

#include <gtest/gtest.h>

#include "actors/AnimationDefinition.h"
#include "actors/Battlefield.h"
#include "engine/animation/Animator.h"

namespace Ashvane {
namespace {

using AnimationDefinition::Parameter;
using AnimationDefinition::State;

constexpr int Attack = Engine::NameHash("Attack");

// Notes which states begin and end.
class AnimatorDirectorTest : public testing::Test, public Engine::Tracked {
public:
    void EnterHurt() { m_Log += "+hurt "; }
    void ExitHurt() { m_Log += "-hurt "; }
    void EnterBirth() { m_Log += "+birth "; }
    void ExitBirth() { m_Log += "-birth "; }
    void EnterWalk() { m_Log += "+walk "; }
    void ExitWalk() { m_Log += "-walk "; }
    void RiseInstead() { m_Director.Play(State::Relive); }

protected:
    AnimatorDirectorTest() {
        m_Director.AddStateEnterListener(State::Hurt, Engine::Bind<&AnimatorDirectorTest::EnterHurt>(*this));
        m_Director.AddStateExitListener(State::Hurt, Engine::Bind<&AnimatorDirectorTest::ExitHurt>(*this));
        m_Director.AddStateEnterListener(State::Born, Engine::Bind<&AnimatorDirectorTest::EnterBirth>(*this));
        m_Director.AddStateExitListener(State::Born, Engine::Bind<&AnimatorDirectorTest::ExitBirth>(*this));
        m_Director.AddStateEnterListener(State::Locomotion, Engine::Bind<&AnimatorDirectorTest::EnterWalk>(*this));
        m_Director.AddStateExitListener(State::Locomotion, Engine::Bind<&AnimatorDirectorTest::ExitWalk>(*this));
    }
    std::string Log() { return std::exchange(m_Log, {}); }

    Battlefield m_Field;
    AnimatorDirector& m_Director = m_Field.AddMonster(Fighters::Husk, {}).Animator();
    Engine::Animator& m_Animator = m_Director.Animator();
    std::string m_Log;
};

TEST_F(AnimatorDirectorTest, EachChangeOfStateIsReportedOnce) {
    m_Director.Play(State::Hurt);
    EXPECT_EQ(Log(), "-walk +hurt ");
    m_Director.Play(State::Born);  // in the same frame
    EXPECT_EQ(Log(), "-hurt +birth ");
    m_Field.World.Frames(5);
    EXPECT_EQ(Log(), "");
    m_Field.World.Frames(6);  // the state machine changes the state by itself
    EXPECT_EQ(Log(), "-birth +walk ");
    m_Director.Play(Engine::NameHash("Unknown"));
    m_Director.Play(Engine::NameHash("Unknown"), 2, 0);
    EXPECT_EQ(Log(), "");
    EXPECT_EQ(m_Animator.Speed(), 1);
}

TEST_F(AnimatorDirectorTest, NothingThatTheEndOfAStateLeadsToReplacesTheNextOne) {
    m_Director.AddStateExitListener(State::Hurt, Engine::Bind<&AnimatorDirectorTest::RiseInstead>(*this));
    m_Director.Play(State::Hurt);
    m_Director.Play(State::Born, 2);
    EXPECT_EQ(m_Animator.State().Name, State::Born);
    EXPECT_EQ(m_Animator.Speed(), 2);
    EXPECT_EQ(Log(), "-walk +hurt -hurt +birth ");
}

TEST_F(AnimatorDirectorTest, ASpeedHoldsAsLongAsItsState) {
    m_Director.Play(State::Hurt, 2);
    EXPECT_EQ(m_Animator.Speed(), 2);
    m_Director.Play(State::Born, 0.5f);
    EXPECT_EQ(m_Animator.Speed(), 0.5f);
    m_Field.World.Frames(21);
    EXPECT_EQ(m_Animator.State().Name, State::Locomotion);
    EXPECT_EQ(m_Animator.Speed(), 1);

    m_Animator.SetSpeed(0.3f);  // a speed left over from earlier
    m_Director.Play(State::Hurt);
    EXPECT_EQ(m_Animator.Speed(), 1);
}

TEST_F(AnimatorDirectorTest, ASpeedCurveHoldsTheBlowAndLetsGo) {
    const Engine::Curve stop({{0.05f, 0, 0, 0}, {0.15f, 0, 0, 0}});
    m_Director.ChangeSpeed(stop);
    m_Field.World.Frames(2);
    EXPECT_EQ(m_Animator.Speed(), 1);
    m_Field.World.Frame();
    EXPECT_EQ(m_Animator.Speed(), 0);
    m_Director.ChangeSpeed(stop);  // replaces the first one
    m_Field.World.Frames(7);
    EXPECT_EQ(m_Animator.Speed(), 0);
    m_Field.World.Frames(3);
    EXPECT_EQ(m_Animator.Speed(), 1);
    m_Director.Play(Attack, 1.5f);
    m_Director.ChangeSpeed(stop);
    m_Field.World.Frames(3);
    EXPECT_EQ(m_Animator.Speed(), 0);
    m_Field.World.Frames(7);
    EXPECT_EQ(m_Animator.Speed(), 1.5f) << "a quick blow goes on quickly";
}

TEST_F(AnimatorDirectorTest, ParametersGlideUntilTheyAreSet) {
    m_Director.SmoothSetFloat(Parameter::MovementSpeed, 3, 0.1f);
    m_Field.World.Frames(3);
    const float between = m_Animator.GetFloat(Parameter::MovementSpeed);
    EXPECT_GT(between, 0);
    EXPECT_LT(between, 3);
    m_Field.World.Frames(5);
    EXPECT_EQ(m_Animator.GetFloat(Parameter::MovementSpeed), 3);
    m_Director.SmoothSetFloat(Parameter::MovementSpeed, 0, 0.1f);
    m_Director.SetFloat(Parameter::MovementSpeed, 1);
    m_Field.World.Frames(5);
    EXPECT_EQ(m_Animator.GetFloat(Parameter::MovementSpeed), 1);
}

TEST_F(AnimatorDirectorTest, SkillsPlayOnALayerOfTheirOwn) {
    m_Director.Play(Attack);
    EXPECT_EQ(m_Animator.State(1).Name, Attack);
    EXPECT_EQ(m_Animator.State(0).Name, State::Locomotion);
    m_Director.EnableOverrideLayer();
    EXPECT_EQ(m_Animator.LayerWeight(1), 1);
    m_Field.World.Frames(5);
    m_Director.DisableOverrideLayer();
    EXPECT_EQ(m_Animator.LayerWeight(1), 0);
    EXPECT_EQ(m_Animator.State(0).NormalizedTime, 0);  // the walk starts again
    EXPECT_EQ(Log(), "");
}

}  // namespace
}  // namespace Ashvane
