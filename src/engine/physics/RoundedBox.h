#pragma once

#include <array>
#include <limits>

#include "engine/base/Maths.h"

namespace Ashvane::Engine {

inline std::array<Vector3, 3> AxesOf(Quaternion rotation) {
    return {rotation * Vector3{1, 0, 0}, rotation * Vector3{0, 1, 0}, rotation * Vector3{0, 0, 1}};
}

// A box whose surface is pushed out by a radius. Every simple collider is one: a box has no radius, a sphere no size,
// an upright capsule only a height. So one chain of formulas serves them all.
struct RoundedBox {
    Vector3 Center;
    std::array<Vector3, 3> Axes{{{1, 0, 0}, {0, 1, 0}, {0, 0, 1}}};  // unit vectors
    Vector3 Half;  // half the size along each axis, without the radius
    float Radius = 0;

    Vector3 ToLocal(Vector3 vector) const { return {Dot(vector, Axes[0]), Dot(vector, Axes[1]), Dot(vector, Axes[2])}; }
    Vector3 ToWorld(Vector3 local) const { return Axes[0] * local.x + Axes[1] * local.y + Axes[2] * local.z; }
};

// Where a moving thing first touches a standing one.
struct Contact {
    Vector3 Point, Normal;  // on the standing one; the normal points out of it
};

inline constexpr float Never = std::numeric_limits<float>::infinity();

Bounds BoundsOf(const RoundedBox& shape);

// Whether a ball, or with radius 0 a point, is inside or touches.
bool Touches(const RoundedBox& shape, Vector3 center, float radius);

// How far a ball, or with radius 0 a ray, goes along a unit direction until it first touches.
// Never when it doesn't within the length, and when it starts inside. Starting right at the surface and going in gives
// 0.
float DistanceTo(const RoundedBox& shape, Vector3 center, float radius, Vector3 direction, float length);

// What the same ball touches there, at the distance that DistanceTo has given.
Contact ContactAt(const RoundedBox& shape, Vector3 center, float radius, Vector3 direction, float distance);

}  // namespace Ashvane::Engine
