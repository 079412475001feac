#pragma once

#include "levels/Fwd.h"

namespace Ashvane {

// Interfaces of the screens that reward objects open. Each call fills the screen and shows it.

class IFlagstoneScreen {
public:
    virtual ~IFlagstoneScreen() = default;
    virtual void SetFlagstoneInfo(BlasphemyFlagstone& stone) = 0;
};

class IGuavaScreen {
public:
    virtual ~IGuavaScreen() = default;
    virtual void SetGuava(IntensifyGuava& guava) = 0;
};

class IHammerScreen {
public:
    virtual ~IHammerScreen() = default;
    virtual void SetHammer(RemouldHammer& hammer) = 0;
};

}  // namespace Ashvane
