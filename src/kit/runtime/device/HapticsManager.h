#pragma once

#include <cstdint>

#include "kit/runtime/device/HapticTypes.h"

namespace Halvexkit {

class HapticsBase;

// Lets the device be felt. Nothing vibrates before Init.
class HapticsManager {
public:
    static void Init();  // switches it on, too
    static void Release();
    static void Vibrate(std::int64_t milliseconds);
    static void Haptics(HapticTypes type);

    static bool Active();
    static void SetActive(bool active);
    static bool Avaiable();  // whether this device can; false before the first use
    static HapticsBase& Handler();
};

}  // namespace Halvexkit
