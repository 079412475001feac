#pragma once

#include <cstdint>

#include "kit/runtime/device/HapticTypes.h"

namespace Halvexkit {

// Vibrates the device. This base class only has the standard vibration.
class HapticsBase {
public:
    virtual ~HapticsBase() = default;

    virtual bool Init();     // false when it was set up already
    virtual bool Release();  // false when it wasn't set up
    virtual void Vibrate(std::int64_t milliseconds);
    virtual void Haptics(HapticTypes type) {}

    bool Avaiable = false;  // the device can vibrate

protected:
    bool m_Init = false;
};

}  // namespace Halvexkit
