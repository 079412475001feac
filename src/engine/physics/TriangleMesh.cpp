/*
 * Holds triangles with their normals and a bounds tree, and answers ray, sweep and overlap queries
 * in the mesh's own axes. The constructor fills everything once; the tree stores indices that are
 * valid for both the triangles and the normals. Each query lets the tree pick candidates by their
 * bounds and then tests these exactly.
 */
#include "engine/physics/TriangleMesh.h"

#include <utility>

namespace Ashvane::Engine {

namespace {

// Needs at least one point, since the first one starts the extent.
Extent ExtentOf(std::span<const Vector3> points) {
    Extent extent{points[0], points[0]};
    for (const Vector3& point : points) extent = extent.Joined({point, point});
    return extent;
}

// The distance at which a ray hits the front of a triangle; Never when it doesn't.
float EnterTriangle(const Triangle& triangle, Vector3 origin, Vector3 direction) {
    const Vector3 first = triangle[1] - triangle[0], second = triangle[2] - triangle[0];
    const Vector3 across = Cross(direction, second);
    const float facing = Dot(first, across);
    // Positive when the ray runs against the normal. Backs, parallel rays and triangles without
    // area end here, which also keeps the division below from dividing by zero.
    if (!(facing > 0)) return Never;
    const Vector3 from = origin - triangle[0];
    const float u = Dot(from, across);
    // u and v are still multiplied by facing, so they are compared with it and not with 1. Edges
    // count as hits. For corners (0,0,0), (1,0,0), (0,1,0) and a ray from (0.25,0.25,2) along -z,
    // facing is 1, u and v are 0.25 and the distance is 2.
    if (u < 0 || u > facing) return Never;
    const Vector3 turned = Cross(from, first);
    const float v = Dot(direction, turned);
    if (v < 0 || u + v > facing) return Never;
    const float distance = Dot(second, turned) / facing;
    return distance >= 0 ? distance : Never;
}

}  // namespace

TriangleMesh::TriangleMesh(std::vector<Triangle> triangles) : m_Triangles(std::move(triangles)) {
    // An empty mesh keeps an empty tree, and there is no first triangle to start the bounds from.
    if (m_Triangles.empty()) return;
    Extent reach = ExtentOf(m_Triangles[0]);
    m_Normals.reserve(m_Triangles.size());
    for (const Triangle& triangle : m_Triangles) {
        const Extent extent = ExtentOf(triangle);
        reach = reach.Joined(extent);
        // The size before push_back is the index of this triangle, so the tree, the normals and
        // the triangles stay in step.
        m_Tree.Add(extent, static_cast<int>(m_Normals.size()));
        m_Normals.push_back(Normalize(Cross(triangle[1] - triangle[0], triangle[2] - triangle[0])));
    }
    m_Reach = {(reach.Low + reach.High) * 0.5f, (reach.High - reach.Low) * 0.5f};
}

float TriangleMesh::DistanceTo(Vector3 origin, Vector3 direction, float length, Contact& contact) const {
    float nearest = Never;
    m_Tree.VisitAlong(Sweep(origin, {}, direction), length, [&](int index) {
        const float distance = EnterTriangle(m_Triangles[index], origin, direction);
        // The second test matters when the length is infinite: a miss isn't greater than it, but
        // equals the initial nearest. It also keeps the first of two equally near triangles.
        if (distance > length || distance == nearest) return;
        length = nearest = distance;
        contact = {origin + direction * distance, m_Normals[index]};
    });
    return nearest;
}

float TriangleMesh::DistanceTo(const Hull& moving, Vector3 direction, float length, Contact& contact) const {
    const Extent extent = ExtentOf({moving.Points.data(), static_cast<std::size_t>(moving.Count)});
    // The extent covers the hull's points alone, so the radius is added for the sweep.
    const Vector3 half = (extent.High - extent.Low) * 0.5f + Vector3{moving.Radius, moving.Radius, moving.Radius};
    float nearest = Never;
    m_Tree.VisitAlong(Sweep((extent.Low + extent.High) * 0.5f, half, direction), length, [&](int index) {
        if (Dot(m_Normals[index], direction) >= 0) return;
        Contact found;
        const float distance = Engine::DistanceTo(HullOf(m_Triangles[index]), moving, direction, length, found);
        // Drops misses too, as Never >= Never holds. The separate found keeps them from
        // overwriting the best contact.
        if (distance >= nearest) return;
        length = nearest = distance;
        contact = found;
    });
    return nearest;
}

bool TriangleMesh::Touches(const Hull& hull) const {
    const Extent extent = ExtentOf({hull.Points.data(), static_cast<std::size_t>(hull.Count)});
    bool touches = false;
    m_Tree.VisitMeeting(extent.Grown({hull.Radius, hull.Radius, hull.Radius}), [&](int index) {
        // After the first touching triangle, the || skips the costly GapBetween for the others.
        // Normals aren't consulted, so both sides count.
        touches = touches || GapBetween(hull, HullOf(m_Triangles[index])).Distance <= 0;
    });
    return touches;
}

}  // namespace Ashvane::Engine
