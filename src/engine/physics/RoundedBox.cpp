#include "engine/physics/RoundedBox.h"

#include <algorithm>
#include <cmath>

namespace Ashvane::Engine {

namespace {

using Parts = std::array<float, 3>;

Parts Split(Vector3 vector) { return {vector.x, vector.y, vector.z}; }

// The vector from the nearest point of the box, without its radius, to the position.
Vector3 Away(Vector3 position, Vector3 half) {
    return position - Vector3{Clamp(position.x, -half.x, half.x), Clamp(position.y, -half.y, half.y),
                              Clamp(position.z, -half.z, half.z)};
}

struct Entry {
    float Distance = Never;
    int Axis = 0;  // axis of the side that the ray enters
};

// Ray against a box without radius: slab method.
Entry EnterBox(const Parts& origin, const Parts& direction, const Parts& half, float length) {
    Entry entry{.Distance = -Never};
    float leave = Never;
    for (int axis = 0; axis < 3; axis++) {
        if (direction[axis] == 0) {
            if (std::abs(origin[axis]) > half[axis]) return {};
            continue;
        }
        const float side = std::copysign(half[axis], direction[axis]);
        const float in = (-side - origin[axis]) / direction[axis];
        if (in > entry.Distance) entry = {in, axis};
        leave = std::min(leave, (side - origin[axis]) / direction[axis]);
    }
    const bool meets = entry.Distance >= 0 && entry.Distance <= std::min(leave, length);
    return meets ? entry : Entry{};
}

// The distances, in ascending order, at which a ray crosses the planes of a box's sides between `from` and `to`.
struct Crossings {
    std::array<float, 8> Distances;
    int Count = 0;

    void Add(float distance) {
        int at = Count++;
        for (; at > 0 && Distances[at - 1] > distance; at--) Distances[at] = Distances[at - 1];
        Distances[at] = distance;
    }
};

// Along a ray, the squared distance to the box is a parabola between each two crossings. The ray hits the rounded
// surface where it first falls to the squared radius.
float EnterRounded(const Parts& origin, const Parts& direction, const Parts& half, float radius, float from, float to) {
    Crossings crossings;
    crossings.Add(from);
    crossings.Add(to);
    for (int axis = 0; axis < 3; axis++) {
        if (half[axis] == 0 || direction[axis] == 0) continue;
        for (const float side : {-half[axis], half[axis]}) {
            const float distance = (side - origin[axis]) / direction[axis];
            if (distance > from && distance < to) crossings.Add(distance);
        }
    }
    for (int i = 0; i + 1 < crossings.Count; i++) {
        const float begin = crossings.Distances[i], end = crossings.Distances[i + 1], middle = (begin + end) / 2;
        float a = 0, b = 0, c = -radius * radius;  // squared distance - squared radius = a s^2 + 2 b s + c
        for (int axis = 0; axis < 3; axis++) {
            const float distance = origin[axis] + middle * direction[axis];
            if (std::abs(distance) <= half[axis] && half[axis] > 0) continue;
            const float away = origin[axis] - std::copysign(half[axis], distance);
            a += direction[axis] * direction[axis];
            b += direction[axis] * away;
            c += away * away;
        }
        if (a == 0) {
            if (c <= 0) return begin;
            continue;
        }
        const float root = b * b - a * c;
        if (root < 0) continue;
        const float in = (-b - std::sqrt(root)) / a, out = (-b + std::sqrt(root)) / a;
        if (in <= end && out >= begin) return std::max(in, begin);
    }
    return Never;
}

}  // namespace

Bounds BoundsOf(const RoundedBox& shape) {
    Vector3 reach{shape.Radius, shape.Radius, shape.Radius};
    const Parts half = Split(shape.Half);
    for (int axis = 0; axis < 3; axis++) {
        const Vector3 along = shape.Axes[axis] * half[axis];
        reach += {std::abs(along.x), std::abs(along.y), std::abs(along.z)};
    }
    return {shape.Center, reach};
}

bool Touches(const RoundedBox& shape, Vector3 center, float radius) {
    const float reach = shape.Radius + radius;
    const Vector3 away = Away(shape.ToLocal(center - shape.Center), shape.Half);
    return Dot(away, away) <= reach * reach;
}

float DistanceTo(const RoundedBox& shape, Vector3 center, float radius, Vector3 direction, float length) {
    const Vector3 origin = center - shape.Center;
    const float reach = shape.Radius + radius;
    // Distances are measured from the ray's nearest point to the shape's centre, so that a distant start costs no
    // precision.
    const float passing = -Dot(origin, direction);
    const Vector3 nearest = origin + direction * passing;
    const float extent = Length(shape.Half) + reach;
    if (Dot(nearest, nearest) > extent * extent) return Never;
    if (reach == 0) {
        return EnterBox(Split(shape.ToLocal(origin)), Split(shape.ToLocal(direction)), Split(shape.Half), length)
            .Distance;
    }
    const float from = std::max(-passing, -extent), to = std::min(length - passing, extent);
    if (!(from <= to)) return Never;
    const Vector3 way = shape.ToLocal(direction), away = Away(shape.ToLocal(origin), shape.Half);
    if (Dot(away, away) < reach * reach || Dot(away, way) >= 0) return Never;  // starts inside, or moves away
    const float distance = EnterRounded(Split(shape.ToLocal(nearest)), Split(way), Split(shape.Half), reach, from, to);
    return distance == Never ? Never : std::max(distance + passing, 0.0f);
}

Contact ContactAt(const RoundedBox& shape, Vector3 center, float radius, Vector3 direction, float distance) {
    const Vector3 position = shape.ToLocal(center + direction * distance - shape.Center);
    const Vector3 away = Away(position, shape.Half);
    const float reach = shape.Radius + radius;
    Vector3 normal;
    if (reach == 0) {
        const Parts way = Split(shape.ToLocal(direction));
        const int axis = EnterBox(Split(shape.ToLocal(center - shape.Center)), way, Split(shape.Half), Never).Axis;
        normal = shape.Axes[axis] * (way[axis] > 0 ? -1.0f : 1.0f);
    } else {
        const Vector3 out = shape.ToWorld(away);
        const float length = Length(out);
        normal = length > 0 ? out / length : -direction;
    }
    return {shape.Center + shape.ToWorld(position - away) + normal * shape.Radius, normal};
}

}  // namespace Ashvane::Engine
