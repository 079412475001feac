/*
 * Reduces animation progress to one round, and rotates ground vectors.
 */
#include "core/helpers/EngineExtension.h"

#include <cmath>

namespace Ashvane {

float EngineExtension::GetNormalizedTime(const Engine::StateInfo& state) {
    // A loop at 2.25 gives 0.25; other states may exceed 1.
    return state.Loop ? state.NormalizedTime - std::floor(state.NormalizedTime) : state.NormalizedTime;
}

// 90 degrees turn (0, 1) into (1, 0).
Engine::Vector2 EngineExtension::Rotation(Engine::Vector2 v, float degrees) {
    const float a = degrees * Engine::DegreesToRadians;
    return {std::cos(a) * v.x + std::sin(a) * v.y, std::cos(a) * v.y - std::sin(a) * v.x};
}

}  // namespace Ashvane
