#pragma once

#include <chrono>

namespace Ashvane::Engine {

// Detects when drawing keeps the game below 30 frames a second.
class FrameTiming {
public:
    void BeginFrame();  // call before waiting for earlier frames
    void Waited();      // call after waiting
    bool TooSlow() const { return m_SlowFrames >= 60; }

private:
    using Clock = std::chrono::steady_clock;
    Clock::time_point m_Begin;
    Clock::duration m_Length{};  // length of the previous frame
    int m_SlowFrames = 0;        // number of consecutive slow frames
};

}  // namespace Ashvane::Engine
