/*
 * Checks when a timer ticks, ends and calls its listener. Owner plays all three listener roles,
 * counts the calls and can act inside them through Then. Time comes either from the frames of the
 * world or straight from Tick, which lets a test pass one long step. The tests also cover
 * listeners that throw or destroy their own timer, and delayed actions.
 */
#include "core/time/Timer.h"

#include <gtest/gtest.h>

#include "core/time/MonoManager.h"
#include "core/time/Task.h"
#include "engine/base/Error.h"
#include "support/GameWorld.h"
#include "support/Reports.h"

namespace Ashvane {
namespace {

struct Owner : Engine::Tracked, ITimerUpdateListener, ITimerIntervalListener, ITimerEndListener {
    float Step = 0;
    bool AtStart = false;
    int Updates = 0, Intervals = 0, Ends = 0;
    float EndTime = 0;
    std::unique_ptr<Timer> Mine;
    std::function<void()> Then = [] {};

    void OnUpdate() override { Updates++; }
    float Interval() const override { return Step; }
    bool TriggerWhenStart() const override { return AtStart; }
    void OnInterval() override {
        Intervals++;
        Then();
    }
    void OnEnd() override {
        Ends++;
        // Read before Then, which may destroy the timer. The timer's time is back at 0 once the
        // end is over, so this is the place to catch it.
        EndTime = Mine->Time();
        Then();
    }
    Timer& Make(float duration, float scale = 1, TimerUpdater updater = TimerUpdater::Update) {
        // Destroys the former timer, so a reference from an earlier call must not be used any
        // more.
        Mine = std::make_unique<Timer>(*this, updater, duration, scale);
        return *Mine;
    }
};

class TimerTest : public testing::Test {
protected:
    GameWorld m_World;
    Owner m_Owner;
};

TEST_F(TimerTest, ATimerEndsWhenItsScaledTimeHasPassed) {
    Timer& timer = m_Owner.Make(1, 2);
    // A negative scale is refused, and so is the change to 5 while the timer runs. The scale stays
    // 2: 0.48 seconds count as 0.96, and 0.52 as 1.04, which is past the duration of 1.
    timer.SetTimeScale(-1);
    timer.Start();
    timer.SetTimeScale(5);
    m_World.Run(0.48f);
    EXPECT_EQ(m_Owner.Ends, 0);
    m_World.Run(0.04f);
    EXPECT_EQ(m_Owner.Ends, 1);
    EXPECT_GE(m_Owner.EndTime, 1);
    EXPECT_EQ(timer.Time(), 0);
    EXPECT_TRUE(timer.IsAwaiting());
    timer.Stop(true);
    EXPECT_EQ(m_Owner.Ends, 1);
}

// The first timer of a world is no exception, although its start may be what wakes the pass of all timers.
TEST_F(TimerTest, ATimerTicksInTheFrameAfterItsStart) {
    Timer& timer = m_Owner.Make(1);
    // Two registrations matter here. MonoManager leaves out a callback added directly behind the
    // running one, but with a second record in between, a pass added by the first start could
    // still run in the same frame.
    for (int i = 0; i < 2; i++) MonoManager::Instance().RegisterUpdate(Engine::Bind<&Timer::Start>(timer));
    m_World.Frame();
    EXPECT_EQ(m_Owner.Updates, 0);
    m_World.Frame();
    EXPECT_EQ(m_Owner.Updates, 1);
}

TEST_F(TimerTest, DurationsHaveALeastLengthAndNegativeOnesNeverEnd) {
    EXPECT_EQ(m_Owner.Make(0).Duration(), Timer::MinDuration);
    EXPECT_EQ(m_Owner.Make(0.01f).Duration(), Timer::MinDuration);
    Timer& endless = m_Owner.Make(-1);
    endless.Start();
    m_World.Run(3, 0.1f);
    EXPECT_EQ(m_Owner.Ends, 0);
    // The time is divided by the duration of -1, so callers can't take this for progress from 0 to
    // 1.
    EXPECT_LT(endless.NormalizedTime(), 0);
}

TEST_F(TimerTest, ALongTickCatchesUpWithEveryInterval) {
    m_Owner.Step = 0.5f;
    m_Owner.AtStart = true;
    Timer& timer = m_Owner.Make(-1);
    timer.Start();
    // This call comes from TriggerWhenStart, before any time has passed.
    EXPECT_EQ(m_Owner.Intervals, 1);
    timer.Tick(1.6f);
    // The tick passes 0.5, 1.0 and 1.5, which makes three calls. The next one is due at 2.0, and
    // 1.9 doesn't reach it.
    EXPECT_EQ(m_Owner.Intervals, 4);
    timer.Tick(0.3f);
    EXPECT_EQ(m_Owner.Intervals, 4);
    m_Owner.Then = [&] { m_Owner.Step = 1e-9f; };  // a step near 0 ends the catching up
    timer.Tick(10);
    // At a step of 0.5 this tick would hold 20 intervals, from 2.0 to 11.5, but just two calls
    // come.
    EXPECT_EQ(m_Owner.Intervals, 6);
    m_Owner.Step = Timer::MinInterval;
    timer.Tick(10);
    // A step of exactly MinInterval triggers nothing; it has to be longer.
    EXPECT_EQ(m_Owner.Intervals, 6);
}

TEST_F(TimerTest, APauseStopsTimeAndARestartBeginsAnewWithoutAnEnd) {
    Timer& timer = m_Owner.Make(1);
    timer.Start();
    m_World.Run(0.5f);
    timer.Pause();
    m_World.Run(2);
    EXPECT_NEAR(timer.Time(), 0.5f, 0.001f);
    timer.Resume();
    // Start on a running timer changes nothing, so the time goes on to 0.7. ReStart is what sets
    // it back.
    timer.Start();
    m_World.Run(0.2f);
    EXPECT_NEAR(timer.Time(), 0.7f, 0.001f);
    timer.ReStart();
    EXPECT_EQ(timer.Time(), 0);
    EXPECT_EQ(m_Owner.Ends, 0);
}

TEST_F(TimerTest, FixedTimersMoveInFixedSteps) {
    Timer& timer = m_Owner.Make(-1, 1, TimerUpdater::FixedUpdate);
    timer.Start();
    m_World.Frame(0.05f);
    // 0.05 seconds hold two whole steps of 0.02.
    EXPECT_EQ(m_Owner.Updates, 2);
    EXPECT_NEAR(timer.Time(), 0.04f, 0.0001f);
}

TEST_F(TimerTest, AListenerMayEndItsTimerOrFailWithoutHarmToOthers) {
    Owner other;
    Timer& timer = m_Owner.Make(0.1f);
    timer.Start();
    other.Make(0.1f).Start();
    // Destroys the timer from within its own end call.
    other.Then = [&] { other.Mine.reset(); };
    m_Owner.Then = [] { throw Engine::Error("an owner's own mistake"); };
    Engine::ExpectReport("an owner's own mistake");
    m_World.Run(0.2f);
    // The end that threw counts as done and isn't tried again.
    EXPECT_EQ(m_Owner.Ends, 1);
    EXPECT_EQ(other.Ends, 1);
}

TEST_F(TimerTest, ADelayedActionRunsOnceUnlessItIsInterruptedOrItsOwnerIsGone) {
    int calls = 0, dropped = 0;
    Timer::DelayAction(0.1f, [&] { calls++; });
    Timer::DelayAction(0.1f, [&] { dropped++; })->Interrupt();
    {
        Owner gone;
        gone.Then = [&] { dropped++; };
        // OnInterval would raise dropped through Then, but its owner is gone before the delay is
        // over.
        Timer::DelayAction(0.1f, Engine::Bind<&Owner::OnInterval>(gone));
    }
    m_World.Run(0.1f);
    EXPECT_EQ(calls, 0);
    m_World.Run(0.2f);
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(dropped, 0);
}

}  // namespace
}  // namespace Ashvane
