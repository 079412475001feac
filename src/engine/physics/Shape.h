#pragma once

#include <memory>

#include "engine/physics/TriangleMesh.h"

namespace Ashvane::Engine {

// What a collider is to the queries: a rounded box, or a mesh that stands at the box's center and is turned by its
// axes.
struct Shape {
    RoundedBox Box;
    std::shared_ptr<const TriangleMesh> Mesh;  // none for a box

    Bounds Reach() const;
};

// What the queries ask with: a point that runs (a ray), a ball, or any other convex thing. DistanceTo tells how far it
// goes along a unit direction until it first touches the shape, and what it touches there; Never when it doesn't.
struct RayProbe {
    Vector3 Center;

    Vector3 Reach() const { return {}; }
    bool Touches(const Shape&) const { return false; }  // a ray doesn't see what it starts in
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
