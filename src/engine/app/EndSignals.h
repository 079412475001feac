#pragma once

#include <array>
#include <csignal>

namespace Ashvane::Engine {

// The system's requests to end the program: Ctrl+C, a closed terminal, a shutdown. While this object lives, they end
// the run after the current frame, with its last saves and without temporary files. A program
// that hangs is ended at once by a request that comes some seconds after the first.
class EndSignals {
public:
    EndSignals();
    ~EndSignals();
    EndSignals(const EndSignals&) = delete;
    EndSignals& operator=(const EndSignals&) = delete;

    static int Received();  // number of the signal; 0 without one

private:
    std::array<struct sigaction, 3> m_Before{};
};

}  // namespace Ashvane::Engine
