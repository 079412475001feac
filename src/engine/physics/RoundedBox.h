#pragma once

#include <array>
#include <limits>

#include "engine/base/Maths.h"

namespace Ashvane::Engine {

inline std::array<Vector3, 3> AxesOf(Quaternion rotation) {
    return {rotation * Vector3{1, 0, 0}, rotation * Vector3{0, 1, 0}, rotation * Vector3{0, 0, 1}};
}

// A box enlarged by a radius. It describes every simple collider: a box has radius 0, a sphere size 0, an upright
// capsule only a height. So one set of formulas serves them all.
struct RoundedBox {
    Vector3 Center;
    std::array<Vector3, 3> Axes{{{1, 0, 0}, {0, 1, 0}, {0, 0, 1}}};  // unit vectors
    Vector3 Half;  // half the size along each axis, without the radius
    float Radius = 0;

    bool operator==(const RoundedBox&) const = default;
    Vector3 ToLocal(Vector3 vector) const { return {Dot(vector, Axes[0]), Dot(vector, Axes[1]), Dot(vector, Axes[2])}; }
    Vector3 ToWorld(Vector3 local) const { return Axes[0] * local.x + Axes[1] * local.y + Axes[2] * local.z; }
};

// Where a moving shape first touches a standing one.
struct Contact {
    Vector3 Point, Normal;  // on the standing shape; the normal points out of it
};

inline constexpr float Never = std::numeric_limits<float>::infinity();

Bounds BoundsOf(const RoundedBox& shape);

// Whether a ball (radius 0: a point) overlaps or touches the shape.
bool Touches(const RoundedBox& shape, Vector3 center, float radius);

// How far a ball (radius 0: a ray) gets along a unit direction until it touches the shape. Never when it doesn't within
// the length, and when it starts inside. A start at the surface, moving inwards, gives 0.
float DistanceTo(const RoundedBox& shape, Vector3 center, float radius, Vector3 direction, float length);

// The contact of that ball at the distance that DistanceTo returned.
Contact ContactAt(const RoundedBox& shape, Vector3 center, float radius, Vector3 direction, float distance);

}  // namespace Ashvane::Engine
