// The rotations of Maths.h.
#include <algorithm>

#include "engine/base/Maths.h"

namespace Ashvane::Engine {

namespace {

constexpr Quaternion Sum(Quaternion a, float aShare, Quaternion b, float bShare) {
    return {a.x * aShare + b.x * bShare, a.y * aShare + b.y * bShare, a.z * aShare + b.z * bShare,
            a.w * aShare + b.w * bShare};
}

// The quaternions q and -q are the same rotation. Gives the one in the hemisphere of `other`, so that a blend takes the
// shorter way.
constexpr Quaternion Nearer(Quaternion turn, Quaternion other) {
    return Dot(turn, other) < 0 ? Sum(turn, -1, {}, 0) : turn;
}

float LengthOf(Quaternion q) { return std::sqrt(Dot(q, q)); }

// The rotation whose matrix has these unit vectors as columns.
Quaternion FromAxes(Vector3 x, Vector3 y, Vector3 z) {
    // Each value is four times the square of one component. Dividing by the largest loses the least precision.
    const float w2 = 1 + x.x + y.y + z.z, x2 = 1 + x.x - y.y - z.z, y2 = 1 - x.x + y.y - z.z, z2 = 1 - x.x - y.y + z.z;
    const float largest = std::max({w2, x2, y2, z2});
    const float s = 0.5f / std::sqrt(largest);
    if (largest == w2) return Normalize(Quaternion{(y.z - z.y) * s, (z.x - x.z) * s, (x.y - y.x) * s, w2 * s});
    if (largest == x2) return Normalize(Quaternion{x2 * s, (x.y + y.x) * s, (z.x + x.z) * s, (y.z - z.y) * s});
    if (largest == y2) return Normalize(Quaternion{(x.y + y.x) * s, y2 * s, (y.z + z.y) * s, (z.x - x.z) * s});
    return Normalize(Quaternion{(z.x + x.z) * s, (y.z + z.y) * s, z2 * s, (x.y - y.x) * s});
}

float PositiveDegrees(double radians) {
    const double degrees = radians * 180 / 3.14159265358979323846;
    const float positive = float(degrees < 0 ? degrees + 360 : degrees);
    return positive < 360 ? positive : 0;
}

}  // namespace

Quaternion Normalize(Quaternion q) {
    const float length = LengthOf(q);
    return length > 0 ? Sum(q, 1 / length, {}, 0) : Quaternion{};
}

Quaternion operator*(Quaternion a, Quaternion b) {
    return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
            a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
}

Vector3 operator*(Quaternion rotation, Vector3 vector) {
    const Vector3 axis{rotation.x, rotation.y, rotation.z};
    const Vector3 twice = Cross(axis, vector) * 2;
    return vector + twice * rotation.w + Cross(axis, twice);
}

Quaternion LookRotation(Vector3 forward, Vector3 up) {
    const Vector3 z = Normalize(forward);
    if (Dot(z, z) == 0) return {};
    const Vector3 x = Normalize(Cross(up, z));
    // Forward and up are parallel: any rotation that faces forward will do.
    if (Dot(x, x) == 0) return FromTo({0, 0, 1}, z);
    return FromAxes(x, Cross(z, x), z);
}

Quaternion AngleAxis(float degrees, Vector3 axis) {
    const Vector3 unit = Normalize(axis);
    if (Dot(unit, unit) == 0) return {};
    const float half = degrees * DegreesToRadians / 2;
    const float sine = std::sin(half);
    return {unit.x * sine, unit.y * sine, unit.z * sine, std::cos(half)};
}

Quaternion FromTo(Vector3 from, Vector3 to) {
    const Vector3 a = Normalize(from), b = Normalize(to);
    if (Dot(a, a) == 0 || Dot(b, b) == 0) return {};
    if (Dot(a, b) < -1 + 1e-6f) {  // opposite directions: half a turn about any perpendicular axis
        const Vector3 side = std::abs(a.x) < 0.9f ? Vector3{1, 0, 0} : Vector3{0, 1, 0};
        return AngleAxis(180, Cross(a, side));
    }
    const Vector3 axis = Cross(a, b);
    return Normalize(Quaternion{axis.x, axis.y, axis.z, 1 + Dot(a, b)});
}

Quaternion FromEuler(Vector3 degrees) {
    return AngleAxis(degrees.y, {0, 1, 0}) * AngleAxis(degrees.x, {1, 0, 0}) * AngleAxis(degrees.z, {0, 0, 1});
}

Vector3 ToEuler(Quaternion rotation) {
    const double x = rotation.x, y = rotation.y, z = rotation.z, w = rotation.w;
    const double sineX = 2 * (w * x - y * z);
    const double forwardX = 2 * (x * z + w * y), forwardZ = 1 - 2 * (x * x + y * y);
    const double cosineX = std::hypot(forwardX, forwardZ);
    const float pitch = PositiveDegrees(std::atan2(sineX, cosineX));
    if (cosineX < 1e-4) {  // gimbal lock: y and z turn about the same axis, so all of it is given to y
        return {pitch, PositiveDegrees(std::atan2(2 * (w * y - x * z), 1 - 2 * (y * y + z * z))), 0};
    }
    const double roll = std::atan2(2 * (x * y + w * z), 1 - 2 * (x * x + z * z));
    return {pitch, PositiveDegrees(std::atan2(forwardX, forwardZ)), PositiveDegrees(roll)};
}

Quaternion RotateTowards(Quaternion from, Quaternion to, float maxDegrees) {
    const float angle = Angle(from, to);
    if (angle <= maxDegrees || angle == 0) return to;
    // Spherical interpolation: the arc between two quaternions is half the angle between the rotations.
    const float half = angle / 2 * DegreesToRadians;
    const float share = maxDegrees / angle;
    const float whole = std::sin(half);
    if (whole < 1e-6f) return to;
    return Normalize(Sum(from, std::sin((1 - share) * half) / whole, Nearer(to, from), std::sin(share * half) / whole));
}

float Angle(Quaternion from, Quaternion to) {
    const Quaternion near = Nearer(to, from);
    const float apart = LengthOf(Sum(from, 1, near, -1)), together = LengthOf(Sum(from, 1, near, 1));
    return 4 * std::atan2(apart, together) * RadiansToDegrees;
}

}  // namespace Ashvane::Engine
