#pragma once

#include <memory>

#include "engine/device/Fwd.h"
#include "kit/runtime/Fwd.h"
#include "kit/runtime/device/HapticsBase.h"

namespace Halvexkit {

// Plays patterns on the phone's vibrator. Phones that don't support amplitudes get plain pulses.
class HapticsAndroid : public HapticsBase {
public:
    bool Init() override;     // always true; `Avaiable` tells whether it worked
    bool Release() override;  // always true
    void Vibrate(std::int64_t milliseconds) override;
    void Haptics(HapticTypes type) override;

private:
    void FindVibrator();

    int m_SdkVersion = -1;
    std::shared_ptr<Engine::NativeObject> m_Vibrator;
};

}  // namespace Halvexkit
