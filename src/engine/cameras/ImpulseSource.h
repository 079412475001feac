#pragma once

#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

namespace Ashvane::Engine {

// Shakes the view of every camera brain. An impulse keeps the values that the source had when it was fired.
class ImpulseSource : public Component {
public:
    float Amplitude = 1;       // times the velocity: how far the view swings, in world units
    float Frequency = 1;       // ten swings a second
    float SustainTime = 0.2f;  // seconds in full strength, before it fades

    void Fire(Vector3 velocity);  // along which the view swings
};

}  // namespace Ashvane::Engine
