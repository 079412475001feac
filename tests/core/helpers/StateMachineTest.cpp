/*
 * Checks the order in which a state machine calls its states and its own hooks. Each of them
 * appends a word to the book of the owner, so the whole life of the machine reads as one sentence:
 * set the owner, change states, destroy, and change again.
 */
#include "core/helpers/StateMachine.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "support/GameWorld.h"

namespace Ashvane {
namespace {

struct Walker {
    std::string Book;
};

// Declared ahead because the states name the machine as a type argument, while the machine holds
// them by value and needs them complete.
class WalkerMachine;
struct Standing : State<Walker, WalkerMachine> {
    void OnEnter() override { m_Owner->Book += "stand "; }
    void OnExit() override { m_Owner->Book += "stood "; }
};
struct Running : State<Walker, WalkerMachine> {
    void OnEnter() override { m_Owner->Book += "run "; }
    void OnExit() override { m_Owner->Book += "ran "; }
};

class WalkerMachine : public StateMachine<Walker, WalkerMachine> {
public:
    Standing Stand;
    Running Run;

protected:
    StateType& GetDefaultState() override { return Stand; }
    void Init() override { Owner()->Book += "init "; }
    void CustomDestroy() override { Owner()->Book += "destroy "; }
};

TEST(StateMachineTest, AMachineLeavesOneStateBeforeItEntersTheNext) {
    GameWorld world;
    Walker walker;
    WalkerMachine machine;
    machine.SetOwner(walker);
    EXPECT_EQ(walker.Book, "init stand ");
    machine.ChangeState(&machine.Run);
    // A change to the current state is carried out in full: it is left and entered again.
    machine.ChangeState(&machine.Run);
    machine.ChangeState<Standing>(nullptr);
    EXPECT_EQ(walker.Book, "init stand stood run ran run ran stand ");
    EXPECT_NE(machine.CurrentState(), &machine.Stand);  // the state comes from the pool
    machine.Destroy();
    // The second call has no state to leave, so "stood" is not repeated, but CustomDestroy runs
    // again.
    machine.Destroy();
    EXPECT_EQ(walker.Book, "init stand stood run ran run ran stand stood destroy destroy ");
    // A destroyed machine can still take a new state.
    machine.ChangeState(&machine.Run);
    EXPECT_EQ(machine.CurrentState(), &machine.Run);
    EXPECT_THAT(world.Lines(), testing::ElementsAre("current state is null, fail to exit state!"));
}

}  // namespace
}  // namespace Ashvane
