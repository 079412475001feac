#pragma once

#include <chrono>

namespace Ashvane::Engine {

// Finds out whether drawing is what keeps frames from coming 30 times a second.
class FrameTiming {
public:
    void BeginFrame();  // before waiting for the one before the last
    void Waited();      // after that
    bool TooSlow() const { return m_SlowFrames >= 60; }

private:
    using Clock = std::chrono::steady_clock;
    Clock::time_point m_Begin;
    Clock::duration m_Length{};  // of the frame before
    int m_SlowFrames = 0;        // in a row
};

}  // namespace Ashvane::Engine
