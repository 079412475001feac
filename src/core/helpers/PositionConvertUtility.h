#pragma once

#include "engine/base/Maths.h"
#include "engine/render/Fwd.h"

namespace Ashvane {

class PositionConvertUtility {
public:
    // Projects a point of the world to the screen, in pixels. A point behind the camera appears on the side on which it
    // lies.
    static Engine::Vector2 WorldToScreenPointProjected(const Engine::Camera& camera, Engine::Vector3 position);
};

}  // namespace Ashvane
