#pragma once

#include "engine/physics/Collider.h"

namespace Ashvane::Engine {

class SphereCollider : public Collider {
public:
    Vector3 Center;
    float Radius = 0.5f;  // scaled by the object's largest axis

    Shape ReadShape() const override;
};

}  // namespace Ashvane::Engine
