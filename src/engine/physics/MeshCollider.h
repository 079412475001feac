#pragma once

#include <memory>
#include <string>

#include "engine/physics/Collider.h"

namespace Ashvane::Engine {

class TriangleMesh;

// The triangles of one node of the object's model, without animation. Never a trigger.
class MeshCollider : public Collider {
public:
    std::string Node;

    Shape ReadShape() const override;

private:
    // The surface for m_Scale. Reused while the object only moves and rotates; made again when its scale changes.
    mutable std::shared_ptr<const TriangleMesh> m_Surface;
    mutable Vector3 m_Scale;
    mutable std::string m_Read;
};

}  // namespace Ashvane::Engine
