#pragma once

#include <array>

#include "engine/physics/RoundedBox.h"

namespace Ashvane::Engine {

// The convex hull of some points, enlarged by a radius. For tests that RoundedBox has no formula for: moving or
// overlapping boxes, and everything against triangles.
struct Hull {
    std::array<Vector3, 8> Points;
    int Count = 0;
    float Radius = 0;
};

using Triangle = std::array<Vector3, 3>;

Hull HullOf(const RoundedBox& shape);
Hull HullOf(const Triangle& triangle);

// The distance between two hulls.
struct Gap {
    float Distance = 0;  // from surface to surface; 0 or less when they touch
    Vector3 Normal;      // points out of the standing hull; zero when the hulls overlap by more than their radii
    Vector3 Point;       // on the standing hull, nearest to the other one
};
Gap GapBetween(const Hull& moving, const Hull& standing);

// How far the moving hull gets along a unit direction until it touches the standing one; Never when it doesn't within
// the length. Hulls that touch at the start give 0 if the direction leads further in, otherwise Never.
float DistanceTo(const Hull& standing, const Hull& moving, Vector3 direction, float length, Contact& contact);

}  // namespace Ashvane::Engine
