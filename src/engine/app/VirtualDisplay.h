#pragma once

#include <sys/types.h>

namespace Ashvane::Engine {

// An X display in memory, for pictures from machines without one. It is the current display until this object is
// destroyed.
class VirtualDisplay {
public:
    VirtualDisplay();
    ~VirtualDisplay();
    VirtualDisplay(const VirtualDisplay&) = delete;
    VirtualDisplay& operator=(const VirtualDisplay&) = delete;

    pid_t Server() const { return m_Server; }  // 0 when it couldn't start

private:
    pid_t m_Server = 0;
};

}  // namespace Ashvane::Engine
