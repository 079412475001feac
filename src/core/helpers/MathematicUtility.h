#pragma once

#include <cmath>

#include "engine/base/Maths.h"

namespace Ashvane {

class MathematicUtility {
public:
    static float GroundDistance(Engine::Vector3 a, Engine::Vector3 b) {  // whatever their heights
        return Length(Engine::Vector2{a.x - b.x, a.z - b.z});
    }

    // On the ground around a centre; 0 degrees lies at +x, 90 at +z.
    static Engine::Vector3 CirclePointOfTargetRadius(Engine::Vector3 center, float angle, float radius) {
        const float a = angle * Engine::DegreesToRadians;
        return {center.x + std::cos(a) * radius, center.y, center.z + std::sin(a) * radius};
    }
};

}  // namespace Ashvane
