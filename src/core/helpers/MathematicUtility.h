#pragma once

#include <cmath>

#include "engine/base/Maths.h"

namespace Ashvane {

class MathematicUtility {
public:
    static float GroundDistance(Engine::Vector3 a, Engine::Vector3 b) {  // ignores the heights
        return Length(Engine::Vector2{a.x - b.x, a.z - b.z});
    }

    // A point on a circle on the ground. 0 degrees is towards +x, 90 degrees towards +z.
    static Engine::Vector3 CirclePointOfTargetRadius(Engine::Vector3 center, float angle, float radius) {
        const float a = angle * Engine::DegreesToRadians;
        return {center.x + std::cos(a) * radius, center.y, center.z + std::sin(a) * radius};
    }
};

}  // namespace Ashvane
