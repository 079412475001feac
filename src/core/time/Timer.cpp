#include "core/time/Timer.h"

#include <algorithm>

#include "core/time/RunningTimers.h"
#include "core/time/Task.h"
#include "core/time/TimeDefine.h"
#include "engine/base/PerWorld.h"
#include "engine/base/Ref.h"

namespace Ashvane {

Timer::Timer(Engine::Tracked& listener, TimerUpdater updater, float duration, float timeScale)
    : m_TimeScale(timeScale),
      m_Updater(updater),
      m_UpdateListener(dynamic_cast<ITimerUpdateListener*>(&listener)),
      m_IntervalListener(dynamic_cast<ITimerIntervalListener*>(&listener)),
      m_EndListener(dynamic_cast<ITimerEndListener*>(&listener)) {
    SetDuration(duration);
    // Creates the list that ticks all timers. Callbacks run in the order of their registration, so the list must be
    // registered before the callbacks that start timers: every timer then ticks first in the frame after its start.
    Engine::PerWorld<RunningTimers>();
}

void Timer::SetDuration(float duration) { m_Duration = duration >= 0 ? std::max(duration, MinDuration) : duration; }

void Timer::SetTimeScale(float timeScale) {
    if (timeScale > 0 && IsAwaiting()) m_TimeScale = timeScale;
}

void Timer::Start() {
    if (IsAwaiting()) ReStart();
}

void Timer::ReStart() {
    Stop(false);
    m_Time = 0;
    m_IntervalTicker = 0;
    m_State = TimerState::Ticking;
    Engine::PerWorld<RunningTimers>().Add(*this, m_Updater);
    if (m_IntervalListener != nullptr && m_IntervalListener->TriggerWhenStart()) m_IntervalListener->OnInterval();
}

void Timer::Stop(bool triggerEndEvent) {
    if (IsAwaiting()) return;
    m_State = TimerState::Awaiting;
    Engine::PerWorld<RunningTimers>().Remove(*this, m_Updater);
    if (triggerEndEvent && m_EndListener != nullptr) {
        const Engine::Ref<Timer> self = this;
        m_EndListener->OnEnd();  // the listener still reads the final time
        if (!self) return;
    }
    m_IntervalTicker = 0;
    m_Time = 0;
}

void Timer::Pause() {
    if (IsTicking()) m_State = TimerState::Paused;
}

void Timer::Resume() {
    if (IsPausing()) m_State = TimerState::Ticking;
}

void Timer::Tick(float deltaTime) {
    if (!IsTicking()) return;
    const Engine::Ref<Timer> self = this;
    m_Time += m_TimeScale * deltaTime;
    if (m_UpdateListener != nullptr) m_UpdateListener->OnUpdate();
    if (self && m_IntervalListener != nullptr) CallIntervals();
    if (self && m_Time >= m_Duration && m_Duration > 0) Stop(true);
}

void Timer::CallIntervals() {
    const Engine::Ref<Timer> self = this;
    float interval = m_IntervalListener->Interval();
    if (interval <= MinInterval) return;
    for (float next = m_IntervalTicker + interval; next <= m_Time && next > m_IntervalTicker; next += interval) {
        m_IntervalTicker = next;  // a long tick makes up for all missed intervals
        interval = m_IntervalListener->Interval();
        m_IntervalListener->OnInterval();
        if (!self) return;
    }
}

std::shared_ptr<Task> Timer::DelayAction(float seconds, std::function<void()> action) {
    const auto wait = [](float time, std::function<void()> then) -> Engine::Routine {
        co_yield TimeDefine::GetSeconds(time);
        then();
    };
    return Task::Create(wait(seconds, std::move(action)));
}

}  // namespace Ashvane
