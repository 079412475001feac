#include "engine/physics/Hull.h"

#include <cmath>
#include <glm/geometric.hpp>
#include <glm/vec3.hpp>

namespace Ashvane::Engine {

namespace {

// Near contact the gap is a small difference of large numbers, so this is computed in double precision.
using Vector = glm::dvec3;

constexpr double Touching = 1e-6;  // a smaller gap counts as touching
constexpr double Grazing = 1e-5;   // hulls that approach by less than this per unit of movement slide past each other

Vector Wide(Vector3 vector) { return {vector.x, vector.y, vector.z}; }
Vector3 Narrow(const Vector& vector) {
    return {static_cast<float>(vector.x), static_cast<float>(vector.y), static_cast<float>(vector.z)};
}

struct Corner {
    Vector Difference;  // a point of the moving hull minus one of the standing hull
    Vector Standing;    // that point of the standing hull
    double Weight = 1;  // barycentric weight in the point nearest to the origin
};

// A point, edge or triangle of the hulls' Minkowski difference, with the newest corner last.
struct Simplex {
    std::array<Corner, 4> Corners;
    int Count = 0;

    void Add(const Corner& corner, double weight) {
        Corners[Count] = corner;
        Corners[Count++].Weight = weight;
    }
    Vector Sum(Vector Corner::* part) const {
        Vector sum(0);
        for (int i = 0; i < Count; i++) sum += Corners[i].*part * Corners[i].Weight;
        return sum;
    }
};

// Finds the part of the simplex nearest to the origin among the newest corner and its edges and faces. An edge or a
// face counts only when its nearest point lies between its corners.
class Reduction {
public:
    explicit Reduction(const Simplex& from) : m_Corners(from.Corners), m_Newest(from.Corners[from.Count - 1]) {
        const int others = from.Count - 1;
        Simplex corner;
        corner.Add(m_Newest, 1);
        Offer(corner);
        for (int i = 0; i < others; i++) TryEdge(m_Corners[i]);
        for (int i = 0; i < others; i++) {
            for (int k = i + 1; k < others; k++) TryFace(m_Corners[i], m_Corners[k]);
        }
    }
    const Simplex& Nearest() const { return m_Nearest; }

private:
    void TryEdge(const Corner& other) {
        const Vector edge = other.Difference - m_Newest.Difference;
        const double along = -glm::dot(m_Newest.Difference, edge), square = glm::dot(edge, edge);
        if (along <= 0 || along >= square) return;
        Simplex candidate;
        candidate.Add(other, along / square);
        candidate.Add(m_Newest, 1 - along / square);
        Offer(candidate);
    }
    void TryFace(const Corner& first, const Corner& second) {
        const Vector a = first.Difference - m_Newest.Difference, b = second.Difference - m_Newest.Difference;
        const double aa = glm::dot(a, a), ab = glm::dot(a, b), bb = glm::dot(b, b), area = aa * bb - ab * ab;
        const double alongA = -glm::dot(m_Newest.Difference, a), alongB = -glm::dot(m_Newest.Difference, b);
        const double u = alongA * bb - alongB * ab, v = alongB * aa - alongA * ab;
        if (u <= 0 || v <= 0 || u + v >= area) return;
        Simplex candidate;
        candidate.Add(first, u / area);
        candidate.Add(second, v / area);
        candidate.Add(m_Newest, 1 - (u + v) / area);
        Offer(candidate);
    }
    void Offer(const Simplex& candidate) {
        const Vector nearest = candidate.Sum(&Corner::Difference);
        const double square = glm::dot(nearest, nearest);
        if (square >= m_Square) return;
        m_Square = square;
        m_Nearest = candidate;
    }

    const std::array<Corner, 4>& m_Corners;
    const Corner& m_Newest;
    Simplex m_Nearest;
    double m_Square = Never;
};

bool HoldsOrigin(const std::array<Corner, 4>& corners) {
    const Vector newest = corners[3].Difference;
    const Vector a = corners[0].Difference - newest, b = corners[1].Difference - newest;
    const Vector c = corners[2].Difference - newest;
    const double volume = glm::dot(a, glm::cross(b, c));
    if (volume == 0) return false;
    const double u = -glm::dot(newest, glm::cross(b, c)) / volume, v = -glm::dot(a, glm::cross(newest, c)) / volume;
    const double w = -glm::dot(a, glm::cross(b, newest)) / volume;
    return u >= 0 && v >= 0 && w >= 0 && u + v + w <= 1;
}

Vector Furthest(const Hull& hull, const Vector& direction) {
    int best = 0;
    double furthest = -Never;
    for (int i = 0; i < hull.Count; i++) {
        const double along = glm::dot(Wide(hull.Points[i]), direction);
        if (along > furthest) furthest = along, best = i;
    }
    return Wide(hull.Points[best]);
}

struct WideGap {
    double Distance;  // between the hulls without their radii
    Vector Normal, Point;
};

// The Gilbert-Johnson-Keerthi (GJK) distance algorithm, on the hulls without their radii.
WideGap GapBetweenCores(const Hull& moving, const Vector& moved, const Hull& standing) {
    const WideGap none{0, Vector(0), Vector(0)};
    Simplex simplex;
    Vector nearest = Wide(moving.Points[0]) + moved - Wide(standing.Points[0]);
    double square = Never;
    for (int step = 0; step < 32; step++) {
        const Vector onStanding = Furthest(standing, nearest);
        const Corner corner{Furthest(moving, -nearest) + moved - onStanding, onStanding};
        if (step > 0 && square - glm::dot(nearest, corner.Difference) <= 1e-10 * square) break;
        Simplex grown = simplex;
        grown.Add(corner, 0);
        if (grown.Count == 4 && HoldsOrigin(grown.Corners)) return none;
        grown = Reduction(grown).Nearest();
        const Vector next = grown.Sum(&Corner::Difference);
        if (glm::dot(next, next) >= square) break;  // no more progress at this precision
        simplex = grown;
        nearest = next;
        square = glm::dot(next, next);
        if (square <= Touching * Touching) return none;
    }
    const double distance = std::sqrt(square);
    return {distance, nearest / distance, simplex.Sum(&Corner::Standing)};
}

}  // namespace

Hull HullOf(const RoundedBox& shape) {
    Hull hull{.Radius = shape.Radius};
    hull.Points[hull.Count++] = shape.Center;
    const std::array<float, 3> half{shape.Half.x, shape.Half.y, shape.Half.z};
    for (int axis = 0; axis < 3; axis++) {
        if (half[axis] == 0) continue;
        const Vector3 out = shape.Axes[axis] * half[axis];
        for (int i = 0, count = hull.Count; i < count; i++) {
            hull.Points[hull.Count++] = hull.Points[i] + out;
            hull.Points[i] -= out;
        }
    }
    return hull;
}

Hull HullOf(const Triangle& triangle) { return {.Points = {triangle[0], triangle[1], triangle[2]}, .Count = 3}; }

Gap GapBetween(const Hull& moving, const Hull& standing) {
    const WideGap gap = GapBetweenCores(moving, Vector(0), standing);
    const double radii = static_cast<double>(moving.Radius) + standing.Radius;
    const Vector point = gap.Point + gap.Normal * static_cast<double>(standing.Radius);
    return {static_cast<float>(gap.Distance - radii), Narrow(gap.Normal), Narrow(point)};
}

// Conservative advancement: moving by the gap, divided by the speed of approach, never goes too far, since the distance
// of convex shapes in even motion never shrinks faster than now. A few steps reach the surface.
float DistanceTo(const Hull& standing, const Hull& moving, Vector3 direction, float length, Contact& contact) {
    const double radii = static_cast<double>(moving.Radius) + standing.Radius;
    double gone = 0, approach = 0;
    for (int step = 0; step < 32; step++) {
        const WideGap gap = GapBetweenCores(moving, Wide(direction) * gone, standing);
        if (gap.Distance > 0) {
            approach = -glm::dot(gap.Normal, Wide(direction));
            contact = {Narrow(gap.Point + gap.Normal * static_cast<double>(standing.Radius)), Narrow(gap.Normal)};
        }
        if (approach <= Grazing) return Never;
        if (gap.Distance - radii <= Touching) break;
        gone += (gap.Distance - radii) / approach;
        if (gone > length) return Never;
    }
    return static_cast<float>(gone);
}

}  // namespace Ashvane::Engine
