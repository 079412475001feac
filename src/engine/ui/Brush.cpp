#include "engine/ui/Brush.h"

#include <cmath>

namespace Ashvane::Engine {

float Brush::Scale() const {
    const Vector3 right = TransformVector(m_ToWorld, {1, 0, 0}), up = TransformVector(m_ToWorld, {0, 1, 0});
    const float slack = 1e-3f * m_Unit;
    const bool upright = std::abs(right.y) < slack && std::abs(up.x) < slack && std::abs(right.x - up.y) < slack;
    return m_OnScreen && upright && up.y > 0 ? up.y : 0;
}

}  // namespace Ashvane::Engine
