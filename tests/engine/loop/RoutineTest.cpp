/*
 * Tests coroutines, promises and clocks by playing the game loop by hand. Frame() advances the
 * clocks, runs what was posted to the main thread and then lets the waiting routines resume in
 * their passes. The routines append words to m_Told, so its text shows what ran and in which
 * order.
 */
#include "engine/loop/Routines.h"

#include <gtest/gtest.h>

#include <string>

#include "engine/base/PerWorld.h"
#include "engine/loop/Clocks.h"
#include "engine/loop/MainThread.h"
#include "support/Reports.h"

namespace Ashvane::Engine {
namespace {

// These routines end with their test, so what they refer to outlives them.
// NOLINTBEGIN(cppcoreguidelines-avoid-reference-coroutine-parameters)

class RoutineTest : public testing::Test {
protected:
    // The order is part of what is tested: time moves first because due steps and waits in seconds
    // depend on it, posted work comes next, then the fixed steps, and the end of the frame last.
    void Frame(float seconds = 0.1f) {
        PerWorld<Clocks>().Advance(seconds);
        MainThread::RunPosted();
        for (int due = PerWorld<Clocks>().DueSteps(); due > 0; due--) Running().AfterFixedStep();
        Running().AfterFrame();
        Running().AtEndOfFrame();
    }
    Routines& Running() { return PerWorld<Routines>(); }
    // A routine runs up to its first wait inside this call.
    RoutineHandle Start(Routine routine) { return Running().Start(1, 2, std::move(routine)); }

    WorldState m_State;
    std::string m_Told;
};

// A local of this type tells when a routine's locals are destroyed, also if the routine never
// reaches its end.
struct Farewell {
    std::string& Told;
    ~Farewell() { Told += "bye "; }
};

TEST_F(RoutineTest, WaitsResumeInTheirOwnPassOfALaterFrame) {
    // The lambda object dies with this statement while its routine goes on. So it captures nothing
    // and gets what it needs as parameters, which the coroutine keeps.
    Start([](std::string& told) -> Routine {
        told += "start ";
        co_yield Wait::Frame();
        told += "frame ";
        co_yield Wait::EndOfFrame();
        told += "end ";
        co_yield Wait::FixedStep();
        told += "fixed ";
    }(m_Told));
    EXPECT_EQ(m_Told, "start ");
    // One frame serves two waits, since the end-of-frame pass comes after the one that resumed the
    // routine. The pass for fixed steps is over by then, so the third wait lasts until the next
    // frame.
    Frame();
    EXPECT_EQ(m_Told, "start frame end ");
    Frame();
    EXPECT_EQ(m_Told, "start frame end fixed ");
}

TEST_F(RoutineTest, SecondsCountGameTimeFromTheWaitAndCarryNothingOver) {
    Start([](std::string& told) -> Routine {
        for (;;) {
            co_yield Wait::Seconds(0.25f);
            told += "x";
        }
    }(m_Told));
    // The first wait ends in the third frame, at 0.3 s. The second counts from there and ends in
    // the sixth.
    for (int i = 0; i < 6; i++) Frame(0.1f);
    EXPECT_EQ(m_Told, "xx");
    // With scale 0 game time stands still, however many frames pass.
    PerWorld<Clocks>().SetScale(0);
    for (int i = 0; i < 6; i++) Frame(0.1f);
    EXPECT_EQ(m_Told, "xx");
}

Routine Inner(std::string& told, bool fails) {
    told += "in ";
    co_yield Wait::Frame();
    if (fails) throw Error("the inner one fails");
    told += "out ";
}

TEST_F(RoutineTest, TheEndAndErrorOfAnInnerRoutineReachTheOuterOneInTheSamePass) {
    Start([](std::string& told) -> Routine {
        co_yield Wait::For(Inner(told, false));
        told += "then ";
        try {
            co_yield Wait::For(Inner(told, true));
        } catch (const Error&) {
            told += "caught";
        }
    }(m_Told));
    // In this single pass the inner routine ends, the outer one goes on, and the second inner one
    // starts and writes its "in ".
    Frame();
    EXPECT_EQ(m_Told, "in out then in ");
    Frame();
    EXPECT_EQ(m_Told, "in out then in caught");
}

TEST_F(RoutineTest, StoppingEndsTheLocalsAndAnErrorEndsOnlyItsOwnRoutine) {
    const RoutineHandle stopped = Start([](std::string& told) -> Routine {
        const Farewell farewell{told};
        for (;;) co_yield Wait::Frame();
    }(m_Told));
    Start([](std::string& told) -> Routine {
        co_yield Wait::Frame();
        told += "alive ";
    }(m_Told));
    // Has to come before the frame in which the error is thrown. The error is reported and doesn't
    // leave Frame().
    ExpectReport("lost");
    Start([]() -> Routine {
        co_yield Wait::Frame();
        throw Error("lost");
    }());
    // Destroys the waiting routine at once, with no frame in between.
    Running().Stop(stopped);
    EXPECT_EQ(m_Told, "bye ");
    EXPECT_FALSE(stopped.Running());
    Frame();
    EXPECT_EQ(m_Told, "bye alive ");
}

TEST_F(RoutineTest, ARoutineMayStopItselfFromInside) {
    RoutineHandle self;
    // Takes the handle by reference, because `self` is still empty while Start runs. It is filled
    // by the time the first wait is over.
    self = Start([](std::string& told, RoutineHandle& me, Routines& all) -> Routine {
        const Farewell farewell{told};
        co_yield Wait::Frame();
        // A routine that is running can't be destroyed on the spot. It goes on to its next wait
        // and ends there, hence "still here " before "bye ".
        all.Stop(me);
        told += "still here ";
        co_yield Wait::Frame();
        told += "never";
    }(m_Told, self, Running()));
    Frame();
    Frame();
    EXPECT_EQ(m_Told, "still here bye ");
}

Pending<int> Doubled(Pending<int> value) { co_return 2 * co_await value; }

TEST_F(RoutineTest, WaitingRoutinesGetAResultInOrderAndInALaterFrame) {
    Promise<int> promise;
    const Tracked owner;
    promise.Result().Then(BindClosure(owner, [&](const Pending<int>& r) { m_Told += fmt::format("{} ", r.Value()); }));
    const Pending<int> doubled = Doubled(promise.Result());
    // Only makes the result known. Those who wait for it run in the next frame, with the posted
    // work.
    promise.Set(21);
    EXPECT_EQ(m_Told, "");
    EXPECT_FALSE(doubled.Done());
    Frame();
    EXPECT_EQ(m_Told, "21 ");
    EXPECT_EQ(doubled.Value(), 42);
    EXPECT_EQ(Doubled(promise.Result()).Value(), 42);  // a result that is ready needs no frame
}

TEST_F(RoutineTest, ADestroyedPromiseFreesThoseWhoWaitForIt) {
    struct Watched {
        std::shared_ptr<int> Life;
    };
    auto life = std::make_shared<int>();
    {
        Promise<int> promise;
        // The Watched parameter lives in the coroutine, so the use count shows whether the
        // coroutine still exists. Nobody keeps the returned Pending.
        [](Pending<int> result, Watched) -> Pending<> { co_await result; }(promise.Result(), {life});
        EXPECT_GT(life.use_count(), 1);
    }
    EXPECT_EQ(life.use_count(), 1);
}

TEST_F(RoutineTest, FixedStepsAreDueWhenAFullStepOfGameTimeHasPassed) {
    Clocks& clocks = PerWorld<Clocks>();
    struct Case {
        float Scale, Step, Frame;
        int Due;
    };
    // The rows build on each other, as time left over stays in the clock: at half speed 0.02 s
    // gives 0.01 s, so the third row has no step and the fourth completes one. A frame a hair too
    // short still counts as a full step. In the last row 30 / 0.02 would be 1500 steps, but no
    // more than 1000 are due.
    for (const Case& c : {Case{1, 0.02f, 0.02f, 1},
                          {1, 0.02f, 0.0199999f, 1},
                          {0.5f, 0.02f, 0.02f, 0},
                          {0.5f, 0.02f, 0.02f, 1},
                          {0, 0.02f, 1, 0},
                          {1, 0, 1, 0},
                          {1, 0.02f, 30, 1000}}) {
        clocks.SetScale(c.Scale);
        clocks.SetFixedStep(c.Step);
        clocks.Advance(c.Frame);
        EXPECT_EQ(clocks.DueSteps(), c.Due) << c.Scale << " " << c.Step << " " << c.Frame;
    }
    // Both values are refused, so the scale of the last row stays.
    clocks.SetScale(-1);
    clocks.SetScale(std::numeric_limits<float>::quiet_NaN());
    EXPECT_EQ(clocks.Scale(), 1);
}

// NOLINTEND(cppcoreguidelines-avoid-reference-coroutine-parameters)

}  // namespace
}  // namespace Ashvane::Engine
