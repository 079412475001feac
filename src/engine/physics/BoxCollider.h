#pragma once

#include "engine/physics/Collider.h"

namespace Ashvane::Engine {

class BoxCollider : public Collider {
public:
    Vector3 Center, Size{1, 1, 1};  // scaled along each axis of the object

    Shape ReadShape() const override;
};

}  // namespace Ashvane::Engine
