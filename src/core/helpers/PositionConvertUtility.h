#pragma once

#include "engine/base/Maths.h"
#include "engine/render/Fwd.h"

namespace Ashvane {

class PositionConvertUtility {
public:
    // Where a point of the world is on the screen. One behind the camera comes out on the side on which it lies.
    static Engine::Vector2 WorldToScreenPointProjected(const Engine::Camera& camera, Engine::Vector3 position);
};

}  // namespace Ashvane
