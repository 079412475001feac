#pragma once

#include <functional>
#include <memory>

#include "core/Fwd.h"
#include "engine/base/Tracked.h"

namespace Ashvane {

// What a timer tells its owner, who implements any of these.
class ITimerUpdateListener {
public:
    virtual ~ITimerUpdateListener() = default;
    virtual void OnUpdate() = 0;  // in every pass while it ticks
};
class ITimerIntervalListener {
public:
    virtual ~ITimerIntervalListener() = default;
    virtual float Interval() const = 0;  // seconds; at most 1/60 is never
    virtual bool TriggerWhenStart() const = 0;
    virtual void OnInterval() = 0;  // once for each that has passed
};
class ITimerEndListener {
public:
    virtual ~ITimerEndListener() = default;
    virtual void OnEnd() = 0;
};

enum class TimerState { Awaiting, Ticking, Paused };
enum class TimerUpdater { Update, LateUpdate, FixedUpdate };  // the pass that moves it

// Counts game time for its owner, and stops with its own end. A listener may stop, start and even end its timer.
class Timer : public Engine::Tracked {
public:
    static constexpr float MinDuration = 1.0f / 60;
    static constexpr float MinInterval = 1.0f / 60;

    // A negative duration never ends. The listener outlives the timer.
    Timer(Engine::Tracked& listener, TimerUpdater updater, float duration, float timeScale = 1);
    Timer(const Timer&) = delete;
    Timer& operator=(const Timer&) = delete;

    float Time() const { return m_Time; }
    float NormalizedTime() const { return m_Time / m_Duration; }
    float Duration() const { return m_Duration; }
    void SetDuration(float duration);
    TimerState State() const { return m_State; }
    bool IsAwaiting() const { return m_State == TimerState::Awaiting; }
    bool IsTicking() const { return m_State == TimerState::Ticking; }
    bool IsPausing() const { return m_State == TimerState::Paused; }
    void SetTimeScale(float timeScale);  // above 0, and only while it awaits its start

    void Start();    // unless it has started
    void ReStart();  // from 0, without an end call
    void Stop(bool triggerEndEvent);
    void Pause();
    void Resume();
    void Tick(float deltaTime);

    // Calls the action once, a frame and these seconds of game time from now, unless the task is interrupted before.
    // One that needs its owner is given as a listener, such as `Bind<&Door::Open>(*this)`: it lapses with him.
    static std::shared_ptr<Task> DelayAction(float seconds, std::function<void()> action);

private:
    void CallIntervals();

    float m_Time = 0;  // since the start, scaled
    float m_TimeScale;
    float m_IntervalTicker = 0;  // the time at which the last interval was due
    float m_Duration = 0;
    TimerUpdater m_Updater;
    TimerState m_State = TimerState::Awaiting;
    ITimerUpdateListener* m_UpdateListener;
    ITimerIntervalListener* m_IntervalListener;
    ITimerEndListener* m_EndListener;
};

}  // namespace Ashvane
