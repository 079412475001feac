/*
 * Checks when a task that waits for an animation ends. The fixture reads a small state machine,
 * gives it to an animator and starts the waiting task while another state plays. The tests then
 * play the awaited state or destroy the animator, let frames pass and read the flag that the
 * task's end sets.
 */
#include "core/helpers/AnimatorUtility.h"

#include <gtest/gtest.h>

#include "core/time/Task.h"
#include "engine/animation/StateMachine.h"
#include "engine/base/Text.h"
#include "support/GameWorld.h"

namespace Ashvane {
namespace {

// A door whose "Open" takes half a second, and a task that waits for 60 % of it.
class AnimatorUtilityTest : public testing::Test, public Engine::Tracked {
protected:
    AnimatorUtilityTest() {
        Engine::Faults faults;
        m_Machine.Read(Engine::Json::Parse(R"({ "layers": [ { "entry": "Closed", "states": {
                           "Closed": { "loop": true, "length": 0.1 }, "Open": { "length": 0.5 } } } ] })",
                                           "machine", faults),
                       faults);
        EXPECT_FALSE(faults) << faults.Text();
        m_Door.Machine = &m_Machine;
        Task::Create(AnimatorUtility::WaitAnimPlayOver(&m_Door, "Open", 0.6f))
            ->StoppedEvent.Add(Engine::BindClosure(*this, [this](bool) { m_IsOver = true; }));
    }

    GameWorld m_World;
    Engine::StateMachine m_Machine;
    Engine::Animator& m_Door = Engine::CreateObject("Door").Add<Engine::Animator>();
    bool m_IsOver = false;
};

TEST_F(AnimatorUtilityTest, WaitsUntilTheNamedStateHasPlayedThatFar) {
    m_World.Run(1);
    EXPECT_FALSE(m_IsOver) << "another state plays";
    m_Door.Play(Engine::NameHash("Open"));
    // The wait is over at 60 % of 0.5 s, which is 0.3 s: 0.28 s is too early, and 0.36 s in all is
    // enough.
    m_World.Run(0.28f);
    EXPECT_FALSE(m_IsOver);
    m_World.Run(0.08f);
    EXPECT_TRUE(m_IsOver);
}

TEST_F(AnimatorUtilityTest, WaitingEndsWhenTheAnimatorIsDestroyed) {
    // The reference m_Door must not be used after this.
    Engine::DestroyNow(m_Door.Object());  // before the task reads the animator for the first time
    m_World.Frames(2);
    EXPECT_TRUE(m_IsOver);
}

}  // namespace
}  // namespace Ashvane
