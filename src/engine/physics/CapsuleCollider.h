#pragma once

#include "engine/physics/Collider.h"

namespace Ashvane::Engine {

// Always upright, whatever the object's rotation.
class CapsuleCollider : public Collider {
public:
    Vector3 Center;
    float Radius = 0.5f, Height = 2;  // the height includes both caps

    Shape ReadShape() const override;
};

}  // namespace Ashvane::Engine
