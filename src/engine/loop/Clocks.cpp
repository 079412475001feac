/*
 * Keeps game time and unscaled time, and works out how many fixed steps a frame owes. Advance adds
 * the frame's length to both clocks and to the time not yet covered by steps, so it must come
 * before DueSteps, which takes the due steps off again. The functions in Time pass through to the
 * current world's Clocks.
 */
#include "engine/loop/Clocks.h"

#include <cmath>

#include "engine/base/Log.h"
#include "engine/base/PerWorld.h"
#include "engine/base/Text.h"
#include "engine/loop/Time.h"

namespace Ashvane::Engine {

namespace {

constexpr double Microseconds = 1e6;
constexpr int MostSteps = 1000;

float Seconds(std::int64_t microseconds) { return float(double(microseconds) / Microseconds); }

// Zero is accepted; negative numbers, infinities and NaN are logged, and the setter keeps its old
// value.
bool Refused(const char* what, float value) {
    if (std::isfinite(value) && value >= 0) return false;
    Log::Write(LogLevel::Error, Format("{0} can't be {1}", std::string_view(what), value));
    return true;
}

}  // namespace

void Clocks::Advance(float unscaledSeconds) {
    const std::int64_t passed = std::llround(double(unscaledSeconds) * Microseconds);
    const std::int64_t scaled = std::llround(double(unscaledSeconds) * double(m_Scale) * Microseconds);
    m_UnscaledNow += passed;
    m_Now += scaled;
    m_StepTime += scaled;
    m_UnscaledDelta = unscaledSeconds;
    m_Delta = unscaledSeconds * m_Scale;
    m_Frame++;
}

int Clocks::DueSteps() {
    const std::int64_t step = std::llround(double(m_FixedStep) * Microseconds);
    // A step below half a microsecond rounds to 0 and would divide by zero below.
    if (step <= 0 || m_Scale == 0) return 0;
    const std::int64_t almostFull = step - step / 1000;  // a step counts as full when at most 0.1 % is missing
    std::int64_t due = 0;
    // With a step of 20000, almostFull is 19980. A step time of 39980 gives 1 + 20000 / 20000 = 2
    // steps and leaves -20, which the next frames make up.
    if (m_StepTime >= almostFull) due = 1 + (m_StepTime - almostFull) / step;
    // Takes off every due step, even those beyond MostSteps, so dropped steps don't return in the
    // next frame.
    m_StepTime -= due * step;
    if (due <= MostSteps) return int(due);
    Log::Write(LogLevel::Warning, Format("{0} fixed steps were due in one frame; {1} run", due, MostSteps));
    return MostSteps;
}

void Clocks::SetScale(float scale) {
    if (!Refused("The time scale", scale)) m_Scale = scale;
}

void Clocks::SetFixedStep(float seconds) {
    if (!Refused("The fixed step", seconds)) m_FixedStep = seconds;
}

namespace Time {

namespace {
Clocks& Here() { return PerWorld<Clocks>(); }
}  // namespace

float Now() { return Seconds(Here().Now()); }
float Delta() { return Here().Delta(); }
float UnscaledNow() { return Seconds(Here().UnscaledNow()); }
float UnscaledDelta() { return Here().UnscaledDelta(); }
int FrameCount() { return Here().Frame(); }
float Scale() { return Here().Scale(); }
void SetScale(float scale) { Here().SetScale(scale); }
float FixedStep() { return Here().FixedStep(); }
void SetFixedStep(float seconds) { Here().SetFixedStep(seconds); }
int TargetFrameRate() { return Here().TargetFrameRate; }
void SetTargetFrameRate(int framesPerSecond) { Here().TargetFrameRate = framesPerSecond; }

}  // namespace Time

}  // namespace Ashvane::Engine
