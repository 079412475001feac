/*
 * Counts successive frames over 32 ms in which waiting exceeds a third: at 45 ms, a 16 ms wait
 * counts, 10 ms resets.
 */
#include "engine/render/filament/FrameTiming.h"

#include <utility>

namespace Ashvane::Engine {

void FrameTiming::BeginFrame() {
    const Clock::time_point now = Clock::now();
    m_Length = now - std::exchange(m_Begin, now);
}

void FrameTiming::Waited() {
    using namespace std::chrono_literals;
    const bool slow = m_Length > 32ms && Clock::now() - m_Begin > m_Length / 3;
    m_SlowFrames = slow ? m_SlowFrames + 1 : 0;
}

}  // namespace Ashvane::Engine
