/*
 * Checks the life of a task: it starts by itself when it is created, advances its routine as
 * frames pass, and reports through StoppedEvent whether it finished or was interrupted. Most tests
 * use Run, whose routine counts its steps in m_Steps, while Stopped collects the reports in
 * m_Told. Requests such as Interrupt or Pause don't cut into a wait; they take effect when the
 * routine would go on.
 */
#include "core/time/Task.h"

#include <gtest/gtest.h>

#include "core/systems/SystemController.h"
#include "core/time/TaskSystem.h"
#include "core/time/TimeDefine.h"
#include "support/GameWorld.h"
#include "support/Reports.h"

namespace Ashvane {
namespace {

using Status = Task::TaskStatus;

class TaskTest : public testing::Test, public Engine::Tracked {
protected:
    // Counts its steps and waits `wait` seconds after each.
    static Engine::Routine Steps(int* steps, int count, float wait) {
        // A wait follows the last step too, so the routine ends one resume after it. With 3 steps
        // and no seconds to wait, 3 frames give 3 steps but no end yet.
        for (int i = 0; i < count; i++) {
            ++*steps;
            co_yield TimeDefine::GetSeconds(wait);
        }
    }
    std::shared_ptr<Task> Run(int count, float wait = 0) {
        auto task = Task::Create(Steps(&m_Steps, count, wait));
        task->StoppedEvent.Add(Engine::Bind<&TaskTest::Stopped>(*this));
        return task;
    }
    void Stopped(bool interrupted) { m_Told += interrupted ? "interrupted " : "finished "; }

    GameWorld m_World;
    int m_Steps = 0;
    std::string m_Told;
};

TEST_F(TaskTest, TheFirstStepComesAFrameLaterAndTheEndIsReportedOnce) {
    const auto task = Run(3);
    EXPECT_EQ(task->GetStatus(), Status::Running);
    EXPECT_EQ(m_Steps, 0);
    m_World.Frames(3);
    EXPECT_EQ(m_Steps, 3);
    EXPECT_EQ(m_Told, "");
    m_World.Frames(3);
    EXPECT_EQ(m_Told, "finished ");
    EXPECT_EQ(task->GetStatus(), Status::Finished);
    // Neither call revives a finished task, so the step count below stays at 3.
    task->Start();
    task->UnPause();
    m_World.Frames(3);
    EXPECT_EQ(m_Steps, 3);
}

TEST_F(TaskTest, AnInterruptionIsSeenWhenTheWaitIsOver) {
    const auto task = Run(5, 0.2f);
    m_World.Frames(2);
    task->Interrupt();
    EXPECT_EQ(m_Told, "");
    m_World.Run(0.3f);
    // The 0.2 second wait had to pass first, and the second step was never made.
    EXPECT_EQ(m_Told, "interrupted ");
    EXPECT_EQ(m_Steps, 1);
}

TEST_F(TaskTest, APauseHoldsTheRoutineAndWithinOneWaitItIsntNoticed) {
    const auto task = Run(3, 0.1f);
    m_World.Frames(2);
    task->Pause();
    task->UnPause();
    m_World.Run(0.12f);
    // The pause was lifted before the first wait was over, so the second step came on time.
    EXPECT_EQ(m_Steps, 2);
    task->Pause();
    m_World.Run(1);
    EXPECT_EQ(m_Steps, 2);
    task->UnPause();
    m_World.Run(0.2f);
    // In these 0.2 seconds the third step is made, and the 0.1 second wait behind it runs out.
    EXPECT_EQ(m_Told, "finished ");
}

TEST_F(TaskTest, ATaskThatIsGivenAnotherRoutineForgetsTheOldOne) {
    const auto task = Run(5);
    m_World.Frames(2);
    int others = 0;
    task->ReSet(Steps(&others, 2, 0), true);
    m_World.Frames(5);
    EXPECT_EQ(m_Steps, 2);
    EXPECT_EQ(others, 2);
    // One report, for the new routine; the one that was replaced ends without any.
    EXPECT_EQ(m_Told, "finished ");

    // A task can also restart itself in its last step.
    const auto again = [](std::weak_ptr<Task> self, int* steps) -> Engine::Routine {
        self.lock()->ReSet(Steps(steps, 2, 0), true);
        co_return;
    };
    task->ReSet(again(task, &others), true);
    m_World.Frames(6);
    // The first replacement made 2 steps, and the restart from within adds 2 more. The routine
    // that asked for the restart isn't reported, only the one that it put in its place.
    EXPECT_EQ(others, 4);
    EXPECT_EQ(m_Told, "finished finished ");
}

TEST_F(TaskTest, ARoutineGetsTheErrorOfOneThatItWaitsFor) {
    const auto failing = []() -> Engine::Routine {
        co_yield Engine::Wait::Frame();
        throw Engine::Error("inside");
    };
    const auto outer = [](Engine::Routine inner, std::string* told) -> Engine::Routine {
        try {
            // An error of the inner routine is thrown again at this point, where the outer one can
            // catch it.
            co_yield Engine::Wait::For(std::move(inner));
        } catch (const Engine::Error& error) {
            *told = error.what();
        }
    };
    Task::Create(outer(failing(), &m_Told));
    m_World.Frames(4);
    EXPECT_EQ(m_Told, "inside");
}

TEST_F(TaskTest, AnUncaughtErrorEndsTheRoutineOnly) {
    const auto failing = []() -> Engine::Routine {
        co_yield Engine::Wait::Frame();
        throw Engine::Error("uncaught");
    };
    const auto task = Task::Create(failing());
    Engine::ExpectReport("uncaught");
    m_World.Frames(4);
    // The status doesn't show the failure, so code that waits for Finished would wait in vain.
    EXPECT_EQ(task->GetStatus(), Status::Running);
}

TEST_F(TaskTest, TheEndOfTheSystemInterruptsRunningTasks) {
    const auto task = Run(100);
    // Both tasks count in m_Steps and report to m_Told.
    Run(1);  // no reference is kept; the task runs all the same
    m_World.Frames(5);
    EXPECT_EQ(m_Told, "finished ");
    SystemController::TaskSystem->OnEnd();
    m_World.Frame();
    EXPECT_EQ(m_Told, "finished interrupted ");
}

}  // namespace
}  // namespace Ashvane
