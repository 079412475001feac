#pragma once

#include <functional>
#include <memory>

#include "core/Fwd.h"
#include "engine/base/Tracked.h"

namespace Ashvane {

// The interfaces through which a timer calls its owner. The owner implements any of them.
class ITimerUpdateListener {
public:
    virtual ~ITimerUpdateListener() = default;
    virtual void OnUpdate() = 0;  // called in every pass while the timer ticks
};
class ITimerIntervalListener {
public:
    virtual ~ITimerIntervalListener() = default;
    virtual float Interval() const = 0;  // seconds; with 1/60 or less, `OnInterval` is never called
    virtual bool TriggerWhenStart() const = 0;
    virtual void OnInterval() = 0;  // called once for each interval that has passed
};
class ITimerEndListener {
public:
    virtual ~ITimerEndListener() = default;
    virtual void OnEnd() = 0;
};

enum class TimerState { Awaiting, Ticking, Paused };
enum class TimerUpdater { Update, LateUpdate, FixedUpdate };  // the pass that moves the timer

// Counts game time for its owner. A listener may stop, restart and even destroy its timer.
class Timer : public Engine::Tracked {
public:
    static constexpr float MinDuration = 1.0f / 60;
    static constexpr float MinInterval = 1.0f / 60;

    // With a negative duration the timer never ends. The listener must outlive the timer.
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
    void SetTimeScale(float timeScale);  // must be above 0; ignored while the timer ticks or pauses

    void Start();    // ignored while the timer ticks or pauses
    void ReStart();  // starts again from 0, without calling `OnEnd`
    void Stop(bool triggerEndEvent);
    void Pause();
    void Resume();
    void Tick(float deltaTime);

    // Calls the action once, one frame plus `seconds` of game time from now, unless the task is interrupted before.
    // Pass an action that needs its owner as a listener, such as `Bind<&Door::Open>(*this)`: it isn't called once the
    // owner is destroyed.
    static std::shared_ptr<Task> DelayAction(float seconds, std::function<void()> action);

private:
    void CallIntervals();

    float m_Time = 0;  // scaled seconds since the start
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
