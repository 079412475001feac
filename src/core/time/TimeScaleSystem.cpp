#include "core/time/TimeScaleSystem.h"

#include <algorithm>
#include <cmath>

#include "core/time/Task.h"
#include "engine/base/Log.h"
#include "engine/base/Maths.h"
#include "engine/loop/Time.h"

namespace Ashvane {

namespace {

constexpr float NormalScale = 1;
constexpr float NormalStep = 0.02f;  // seconds

// Moves the scale towards the target for one frame, but never past it.
bool MoveScale(float target, float speed) {
    const float current = Engine::Time::Scale();
    if (current == target || !(speed > 0)) return false;
    TimeScaleSystem::Apply(Engine::MoveTowards(current, target, speed * Engine::Time::UnscaledDelta()));
    return true;
}

}  // namespace

void TimeScaleSystem::Apply(float scale) {
    Engine::Time::SetScale(scale);
    Engine::Time::SetFixedStep(NormalStep * scale);
}

void TimeScaleSystem::SetTimeScale(Engine::Curve curve) { Begin(CurveCoroutine(std::move(curve))); }

void TimeScaleSystem::SetTimeScale(float enterTime, float scale, float keepTime, float returnTime) {
    if (!std::isfinite(scale) || scale < 0) {
        Engine::Log::Write(Engine::LogLevel::Error, "A time-scale effect can't go to " + std::to_string(scale));
        return;
    }
    Begin(enterTime > 0 ? EnterTask(enterTime, scale, keepTime, returnTime) : KeepTask(scale, keepTime, returnTime));
}

void TimeScaleSystem::Begin(Engine::Routine phase) {
    if (m_LerpTask != nullptr) m_LerpTask->Interrupt();
    Play(std::move(phase));
}

void TimeScaleSystem::Play(Engine::Routine phase) { m_LerpTask = Task::Create(std::move(phase)); }

Engine::Routine TimeScaleSystem::EnterTask(float enterTime, float scale, float keepTime, float returnTime) {
    const float speed = std::abs(scale - NormalScale) / enterTime;
    while (MoveScale(scale, speed)) co_yield Engine::Wait::Frame();
    Play(KeepTask(scale, keepTime, returnTime));
}

Engine::Routine TimeScaleSystem::KeepTask(float scale, float keepTime, float returnTime) {
    Apply(scale);
    while (keepTime > 0) {
        keepTime -= Engine::Time::UnscaledDelta();
        co_yield Engine::Wait::Frame();
    }
    Play(ReturnTask(returnTime));
}

Engine::Routine TimeScaleSystem::ReturnTask(float returnTime) {
    const float speed = std::abs(NormalScale - Engine::Time::Scale()) / returnTime;
    while (MoveScale(NormalScale, speed)) co_yield Engine::Wait::Frame();
    Apply(NormalScale);
    m_LerpTask = nullptr;
}

Engine::Routine TimeScaleSystem::CurveCoroutine(Engine::Curve curve) {
    for (float now = 0; now < curve.LastTime();) {
        now += Engine::Time::UnscaledDelta();
        Apply(now < curve.FirstTime() ? NormalScale : std::max(curve(now), 0.0f));  // the curve may overshoot below 0
        co_yield Engine::Wait::Frame();
    }
    Apply(NormalScale);
    m_LerpTask = nullptr;
}

}  // namespace Ashvane
