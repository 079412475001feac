#pragma once

#include <cstdint>

#include "kit/services/Fwd.h"

namespace Halvexkit {

// How long the player has been there without a longer break. Times are UTC milliseconds, 0 before the first tick.
class SessionState {
public:
    void Init();  // what the last run has left
    void Tick();  // a session that has ended is reported, and the next one begins

private:
    void Load();
    void Save() const;

    std::uint64_t m_SessionStartTime = 0, m_LastTickTime = 0;
};

}  // namespace Halvexkit
