#pragma once

#include "engine/scene/Component.h"
#include "kit/assets/Fwd.h"

namespace Halvexkit::Quality {

// On a weak device small atlases are used and half the frames are drawn. A scene of an app that wants this holds one.
class QualityManager : public Engine::Component {
public:
    void MatchQuality();
    static bool IsLowPowerDevice();  // false until it was found out

protected:
    void OnWake() override { MatchQuality(); }
};

}  // namespace Halvexkit::Quality
