#pragma once

#include <memory>
#include <string>

#include "engine/physics/Collider.h"

namespace Ashvane::Engine {

class TriangleMesh;

// The surface of one node of the object's model, as it was made. Never a trigger.
class MeshCollider : public Collider {
public:
    std::string Node;

    Shape ReadShape() const override;

private:
    // The surface as it was read last: moving and turning go on with it, a new size needs a new one.
    mutable std::shared_ptr<const TriangleMesh> m_Surface;
    mutable Vector3 m_Scale;
    mutable std::string m_Read;
};

}  // namespace Ashvane::Engine
