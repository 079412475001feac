#pragma once

#include "engine/base/Curve.h"
#include "engine/base/Maths.h"

namespace Ashvane {

// Goes from one value to another along a curve over normalized time, by default easing in and out.
struct FloatCurve {
    float Start = 0, End = 0;
    Engine::Curve Curve = Engine::Curve::EaseInOut(0, 0, 1, 1);

    float Evaluate(float normalizedTime) const { return Start + (End - Start) * Curve(normalizedTime); }
};

struct Float2Curve {
    Engine::Vector2 Start, End;
    Engine::Curve Curve = Engine::Curve::EaseInOut(0, 0, 1, 1);

    Engine::Vector2 Evaluate(float normalizedTime) const { return Start + (End - Start) * Curve(normalizedTime); }
};

}  // namespace Ashvane
