#pragma once

#include <array>

#include "engine/physics/RoundedBox.h"

namespace Ashvane::Engine {

// The convex hull of some points, pushed out by a radius. For what the formulas of RoundedBox don't reach: boxes that
// move or are asked about, and anything against triangles.
struct Hull {
    std::array<Vector3, 8> Points;
    int Count = 0;
    float Radius = 0;
};

using Triangle = std::array<Vector3, 3>;

Hull HullOf(const RoundedBox& shape);
Hull HullOf(const Triangle& triangle);

// What lies between two hulls.
struct Gap {
    float Distance = 0;  // from surface to surface; 0 or less when they touch
    Vector3 Normal;      // out of the standing one; zero when they overlap by more than their radii
    Vector3 Point;       // on the standing one, nearest to the other
};
Gap GapBetween(const Hull& moving, const Hull& standing);

// How far the moving one goes along a unit direction until they touch, and what it touches there; Never when it doesn't
// within the length. What touches at the start gives 0 when the way leads further in, and doesn't count otherwise.
float DistanceTo(const Hull& standing, const Hull& moving, Vector3 direction, float length, Contact& contact);

}  // namespace Ashvane::Engine
