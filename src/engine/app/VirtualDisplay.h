#pragma once

#include <sys/types.h>

namespace Ashvane::Engine {

// An X display in memory, for pictures from a machine that has none. It becomes the one that is drawn on, and ends with
// this.
class VirtualDisplay {
public:
    VirtualDisplay();
    ~VirtualDisplay();
    VirtualDisplay(const VirtualDisplay&) = delete;
    VirtualDisplay& operator=(const VirtualDisplay&) = delete;

    bool Runs() const { return m_Server > 0; }

private:
    pid_t m_Server = 0;
};

}  // namespace Ashvane::Engine
