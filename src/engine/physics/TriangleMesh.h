#pragma once

#include <vector>

#include "engine/physics/BoundsTree.h"
#include "engine/physics/Hull.h"

namespace Ashvane::Engine {

// A surface of triangles in its own axes, without an inside. Rays and moving hulls hit only the front of a triangle,
// where its corners run clockwise. Overlap tests find both sides.
class TriangleMesh {
public:
    explicit TriangleMesh(std::vector<Triangle> triangles);

    const std::vector<Triangle>& Triangles() const { return m_Triangles; }
    Bounds Reach() const { return m_Reach; }

    // How far a ray or a hull gets along a unit direction until the first contact; Never when there is none.
    float DistanceTo(Vector3 origin, Vector3 direction, float length, Contact& contact) const;
    float DistanceTo(const Hull& moving, Vector3 direction, float length, Contact& contact) const;
    bool Touches(const Hull& hull) const;

private:
    std::vector<Triangle> m_Triangles;
    std::vector<Vector3> m_Normals;
    BoundsTree m_Tree;
    Bounds m_Reach;
};

}  // namespace Ashvane::Engine
