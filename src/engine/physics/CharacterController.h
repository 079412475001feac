#pragma once

#include "engine/physics/Collider.h"

namespace Ashvane::Engine {

// An upright capsule that solid colliders stop when `Move` moves it. Triggers report its entering and leaving.
class CharacterController : public Collider {
public:
    Vector3 Center{0, 1, 0};
    float Radius = 0.5f, Height = 2;
    float StepHeight = 0.3f;  // the highest step that it climbs

    // Moves and slides along solid colliders, without gravity. Setting the transform's position instead ignores
    // colliders.
    void Move(Vector3 delta);

    Shape ReadShape() const override;
};

}  // namespace Ashvane::Engine
