#pragma once

#include "engine/physics/Collider.h"

namespace Ashvane::Engine {

// An upright capsule that moves and is stopped by solid colliders. Triggers report it.
class CharacterController : public Collider {
public:
    Vector3 Center{0, 1, 0};
    float Radius = 0.5f, Height = 2;
    float StepHeight = 0.3f;  // it climbs what is no higher

    // Slides along what it meets; no gravity. A position that is set directly ignores colliders.
    void Move(Vector3 delta);

    Shape ReadShape() const override;
};

}  // namespace Ashvane::Engine
