#pragma once

#include <memory>

#include "engine/physics/TriangleMesh.h"

namespace Ashvane::Engine {

// The shape of a collider in queries: a rounded box, or a mesh at the box's center in the box's axes.
struct Shape {
    RoundedBox Box;
    std::shared_ptr<const TriangleMesh> Mesh;  // nullptr for a box

    Bounds Reach() const;
    bool operator==(const Shape&) const = default;
};

// The shapes that queries move: a point (a ray), a ball, or any convex hull. DistanceTo gives the distance along a unit
// direction to the first contact with the shape; Never when there is none.
struct RayProbe {
    Vector3 Center;

    Vector3 Reach() const { return {}; }
    bool Touches(const Shape&) const { return false; }  // a ray ignores shapes that contain its origin
    float DistanceTo(const Shape& shape, Vector3 direction, float length, Contact& contact) const;
};

struct BallProbe {
    Vector3 Center;
    float Radius = 0;

    Vector3 Reach() const { return {Radius, Radius, Radius}; }
    bool Touches(const Shape& shape) const;
    float DistanceTo(const Shape& shape, Vector3 direction, float length, Contact& contact) const;
};

class HullProbe {
public:
    explicit HullProbe(const RoundedBox& box)
        : Center(box.Center), m_Hull(HullOf(box)), m_Reach(BoundsOf(box).Extents) {}

    Vector3 Center;

    Vector3 Reach() const { return m_Reach; }
    bool Touches(const Shape& shape) const;
    float DistanceTo(const Shape& shape, Vector3 direction, float length, Contact& contact) const;

private:
    Hull m_Hull;
    Vector3 m_Reach;
};

}  // namespace Ashvane::Engine
