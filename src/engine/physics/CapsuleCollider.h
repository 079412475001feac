#pragma once

#include "engine/physics/Collider.h"

namespace Ashvane::Engine {

// Stands upright, however its object is turned.
class CapsuleCollider : public Collider {
public:
    Vector3 Center;
    float Radius = 0.5f, Height = 2;  // the height includes both caps

    Shape ReadShape() const override;
};

}  // namespace Ashvane::Engine
