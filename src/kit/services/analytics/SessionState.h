#pragma once

#include <cstdint>

#include "kit/services/Fwd.h"

namespace Halvexkit {

// The player's session. It ends after a break of half an hour, or after six hours. Times are UTC milliseconds, 0 before
// the first tick.
class SessionState {
public:
    void Init();  // continues the session that the last run has stored
    void Tick();  // reports a session that has ended, and begins the next one

private:
    void Load();
    void Save() const;

    std::uint64_t m_SessionStartTime = 0, m_LastTickTime = 0;
};

}  // namespace Halvexkit
