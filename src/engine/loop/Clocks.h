#pragma once

#include <algorithm>
#include <cstdint>

namespace Ashvane::Engine {

// The clocks of one world, in whole microseconds. `Time` reads them, the frame advances them.
class Clocks {
public:
    void Advance(float unscaledSeconds);  // call once, at the beginning of a frame

    // Fixed steps. While one runs, `Time::Delta` reads its length.
    // the steps to run now. Changes the clock: they count as run. More than 1000 are dropped with a warning
    int DueSteps();
    void BeginStep() { m_InStep = true; }
    void EndStep() { m_InStep = false; }

    std::int64_t Now() const { return m_Now; }
    std::int64_t UnscaledNow() const { return m_UnscaledNow; }
    float Delta() const { return m_InStep ? m_FixedStep : m_Delta; }
    float UnscaledDelta() const { return m_UnscaledDelta; }
    int Frame() const { return m_Frame; }
    float Scale() const { return m_Scale; }
    void SetScale(float);
    float FixedStep() const { return m_FixedStep; }
    void SetFixedStep(float);

    int TargetFrameRate = 30;
    float TargetDelta() const { return 1 / float(std::max(1, TargetFrameRate)); }  // the length of a frame at that rate

private:
    std::int64_t m_Now = 0, m_UnscaledNow = 0;
    std::int64_t m_StepTime = 0;  // game time that no fixed step has covered yet
    float m_Delta = 0, m_UnscaledDelta = 0;
    float m_Scale = 1, m_FixedStep = 0.02f;
    int m_Frame = 0;
    bool m_InStep = false;
};

}  // namespace Ashvane::Engine
