#pragma once

#include <vector>

#include "engine/physics/BoundsTree.h"
#include "engine/physics/Hull.h"

namespace Ashvane::Engine {

// A surface of triangles in its own axes. It has no inside. What moves meets only the front of a triangle, the side
// from which its corners run clockwise; what is asked whether it touches is met by both sides.
class TriangleMesh {
public:
    explicit TriangleMesh(std::vector<Triangle> triangles);

    const std::vector<Triangle>& Triangles() const { return m_Triangles; }
    Bounds Reach() const { return m_Reach; }

    // How far a ray or a hull goes along a unit direction until it first touches, and what; Never when it doesn't.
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
