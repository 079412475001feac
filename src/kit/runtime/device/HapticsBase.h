#pragma once

#include <cstdint>

#include "kit/runtime/device/HapticTypes.h"

namespace Halvexkit {

// Vibration on some device. This one can only shake the way the device does by itself.
class HapticsBase {
public:
    virtual ~HapticsBase() = default;

    virtual bool Init();     // false when it was set up already
    virtual bool Release();  // false when it wasn't
    virtual void Vibrate(std::int64_t milliseconds);
    virtual void Haptics(HapticTypes type) {}

    bool Avaiable = false;  // it works on this device

protected:
    bool m_Init = false;
};

}  // namespace Halvexkit
