#pragma once

#include <cstdint>

#include "kit/runtime/device/HapticTypes.h"

namespace Halvexkit {

class HapticsBase;

// Vibrates the device. Nothing happens before Init.
class HapticsManager {
public:
    static void Init();  // switches vibration on, too
    static void Release();
    static void Vibrate(std::int64_t milliseconds);
    static void Haptics(HapticTypes type);

    static bool Active();
    static void SetActive(bool active);
    static bool Avaiable();  // whether this device can vibrate; false before the first use
    static HapticsBase& Handler();
};

}  // namespace Halvexkit
