#pragma once

#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// Shakes the view of every camera brain. An impulse keeps the values that the source had when it was fired.
class ImpulseSource : public Component {
public:
    float Amplitude = 1;       // factor on the velocity, which gives the swing in world units
    float Frequency = 1;       // 1 gives ten swings a second
    float SustainTime = 0.2f;  // seconds at full strength before it fades

    void Fire(Vector3 velocity);  // the view swings along this direction
};

}  // namespace Ashvane::Engine
