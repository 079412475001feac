#pragma once

#include "engine/scene/Component.h"
#include "kit/assets/Fwd.h"

namespace Halvexkit::Quality {

// Uses small atlases and 30 instead of 60 frames a second on weak phones. Add it to a scene to enable this.
class QualityManager : public Engine::Component {
public:
    void MatchQuality();
    static bool IsLowPowerDevice();  // false until the device was checked

protected:
    void OnWake() override { MatchQuality(); }
};

}  // namespace Halvexkit::Quality
